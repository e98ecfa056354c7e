const { AndroidConfig, withAndroidManifest } = require('expo/config-plugins');

/** Config plugin: no split screen. In half a phone's screen a game's board is too small for a finger, while its clock runs. */
module.exports = (config) =>
  withAndroidManifest(config, (mod) => {
    const activity = AndroidConfig.Manifest.getMainActivityOrThrow(mod.modResults);
    activity.$['android:resizeableActivity'] = 'false';
    return mod;
  });
