const { AndroidConfig, withAndroidManifest } = require('expo/config-plugins');

/** A game pad that connects, and on Android 7 a SIM card that finds its network: neither is worth a restart. */
const HARMLESS = ['navigation', 'mcc', 'mnc'];

/**
 * Config plugin: a running game keeps its screen.
 * - No split screen. In half a phone's screen a board is too small for a finger, while its clock runs.
 * - Changes that mean nothing to the app don't make Android build its activity anew, which would end at Home.
 */
module.exports = (config) =>
  withAndroidManifest(config, (mod) => {
    const activity = AndroidConfig.Manifest.getMainActivityOrThrow(mod.modResults);
    activity.$['android:resizeableActivity'] = 'false';
    const handled = activity.$['android:configChanges'].split('|');
    activity.$['android:configChanges'] = [...new Set([...handled, ...HARMLESS])].join('|');
    return mod;
  });
