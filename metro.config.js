const { createHash } = require('node:crypto');
const { readFileSync } = require('node:fs');
const { join } = require('node:path');
const { getDefaultConfig } = require('expo/metro-config');

const config = getDefaultConfig(__dirname);

// The bundler keeps settings inside its cached code: other settings need another cache.
const settings = Object.entries(process.env).filter(([name]) => name.startsWith('BREVANTO_'));
config.cacheVersion = createHash('sha256')
  .update(JSON.stringify(settings.sort()))
  .update(readFileSync(join(__dirname, 'app.config.ts')))
  .digest('hex');

// A module runs when something of it is first used: a start pays for the screens it shows, not for all.
const { getTransformOptions } = config.transformer;
config.transformer.getTransformOptions = async (...request) => {
  const options = await getTransformOptions(...request);
  return { ...options, transform: { ...options.transform, inlineRequires: true } };
};

module.exports = config;
