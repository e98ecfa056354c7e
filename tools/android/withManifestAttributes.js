const { AndroidConfig, withAndroidManifest } = require('expo/config-plugins');

/** A game pad that connects, and on Android 7 a SIM card that finds its network: neither is worth a restart. */
const HARMLESS = ['navigation', 'mcc', 'mnc'];

/**
 * Config plugin: what app.config.ts has no setting for.
 * - No split screen. In half a phone's screen a board is too small for a finger, while its clock runs.
 * - Changes that mean nothing to the app don't make Android build its activity anew, which would end at Home.
 * - No plain http. Up to Android 8 it is allowed unless the manifest forbids it; a debug build allows it again.
 * - No mirrored screens. Games and boards are drawn from left to right in every language.
 */
module.exports = (config) =>
  withAndroidManifest(config, (mod) => {
    const activity = AndroidConfig.Manifest.getMainActivityOrThrow(mod.modResults);
    activity.$['android:resizeableActivity'] = 'false';
    const handled = activity.$['android:configChanges'].split('|');
    activity.$['android:configChanges'] = [...new Set([...handled, ...HARMLESS])].join('|');

    const application = AndroidConfig.Manifest.getMainApplicationOrThrow(mod.modResults);
    application.$['android:usesCleartextTraffic'] = 'false';
    application.$['android:supportsRtl'] = 'false';
    // A library that says otherwise would fail the build.
    application.$['tools:replace'] = 'android:usesCleartextTraffic,android:supportsRtl';
    return mod;
  });
