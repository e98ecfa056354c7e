const { createHash } = require('node:crypto');
const { readFileSync } = require('node:fs');
const { join } = require('node:path');
const { getDefaultConfig } = require('expo/metro-config');

const { perFrameFiles } = require('./tools/bundle/hotCode');

const config = getDefaultConfig(__dirname);

// The bundler keeps settings inside its cached code: other settings need another cache.
const settings = Object.entries(process.env).filter(([name]) => name.startsWith('BREVANTO_'));
config.cacheVersion = createHash('sha256')
  .update(JSON.stringify(settings.sort()))
  .update(readFileSync(join(__dirname, 'app.config.ts')))
  .update(readFileSync(join(__dirname, 'tools/bundle/hotCode.js')))
  .update(readFileSync(join(__dirname, 'tools/bundle/localImports.js')))
  .update(readFileSync(join(__dirname, 'tools/bundle/paperMappings.js')))
  .digest('hex');

// A module runs when something of it is first used: a start pays for the screens it shows, not for all.
// That makes every use of an import a call, also inside loops, so the games' own code is left out.
const { getTransformOptions } = config.transformer;
config.transformer.getTransformOptions = async (...request) => {
  const options = await getTransformOptions(...request);
  return { ...options, transform: { ...options.transform, inlineRequires: { blockList: perFrameFiles() } } };
};

const iconSet = (name) => join(__dirname, `src/kit/icons/${name}.ts`);
const replacements = new Map([
  // The renderer requires `three` and the scenes import it: its two builds would both end up in the bundle.
  ['three', require.resolve('three')],
  // Two icon sets are cut down to the icons in use, for the component library too. tsconfig.json has the same paths.
  ['@expo/vector-icons/MaterialCommunityIcons', iconSet('MaterialCommunityIcons')],
  ['@expo/vector-icons/MaterialIcons', iconSet('MaterialIcons')],
  // The component library's second guess at where its icons are.
  ['react-native-vector-icons/MaterialCommunityIcons', iconSet('MaterialCommunityIcons')],
]);
config.resolver.resolveRequest = (context, name, platform) => {
  // The router imports a 1 MB icon font for native tabs, which the app doesn't use.
  if (name === 'expo-symbols') return { type: 'empty' };
  const filePath = replacements.get(name);
  return filePath ? { type: 'sourceFile', filePath } : context.resolveRequest(context, name, platform);
};

module.exports = config;
