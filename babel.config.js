module.exports = (api) => {
  // A browser runs worklets where they stand; their source as text is for the phone's second thread alone.
  const isBrowser = api.caller((caller) => caller?.platform === 'web');
  if (!isBrowser) return { presets: ['babel-preset-expo'] };
  return {
    presets: [['babel-preset-expo', { worklets: false, reanimated: false }]],
    plugins: [['react-native-worklets/plugin', { omitNativeOnlyData: true }]],
  };
};
