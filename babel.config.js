const { isRules } = require('./tools/bundle/hotCode');

module.exports = (api) => {
  // Tests spy on modules through their imports.
  const overrides = api.env('test')
    ? []
    : [
        { test: isRules, plugins: ['./tools/bundle/localImports.js'] },
        // Imports each component from its own file: the library's index would bundle and run all of them.
        { plugins: [['react-native-paper/babel', { mappings: require.resolve('./tools/bundle/paperMappings.js') }]] },
      ];
  // A browser runs worklets where they stand; their source as text is for the phone's second thread alone.
  const isBrowser = api.caller((caller) => caller?.platform === 'web');
  if (!isBrowser) return { presets: ['babel-preset-expo'], overrides };
  return {
    presets: [['babel-preset-expo', { worklets: false, reanimated: false }]],
    plugins: [['react-native-worklets/plugin', { omitNativeOnlyData: true }]],
    overrides,
  };
};
