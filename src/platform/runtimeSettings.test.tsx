/**
 * Checks that an update's own configuration wins, and that the packaged one takes over when the
 * update has none.
 */
const ORIGIN = 'https://api.brevanto.test';
const configWith = (API_ORIGIN: string) => ({ scheme: 'brevanto', extra: { settings: { API_ORIGIN } } });

test.each([
  ['without the configuration', {}, ORIGIN],
  ['with its own configuration', { expoClient: configWith('newer') }, 'newer'],
])('after an over-the-air update %s, the app knows its addresses and its scheme', (_, extra, origin) => {
  Object.assign(globalThis.expo.modules, {
    ExponentConstants: { manifest: JSON.stringify(configWith(ORIGIN)), executionEnvironment: 'bare' },
    ExpoUpdates: { manifestString: JSON.stringify({ id: 'u1', metadata: {}, extra }), isEmbeddedLaunch: false },
  });
  // Expo's constants are read from the native modules as the library loads, so the modules are
  // required only after those values are set.
  jest.resetModules();
  const { runtimeSettings } = require('./runtimeSettings') as typeof import('./runtimeSettings');
  const { createURL } = require('expo-linking') as typeof import('expo-linking');
  expect(runtimeSettings().API_ORIGIN).toBe(origin);
  // In the first case this works only after `runtimeSettings` has run, which puts the packaged
  // scheme where the library looks.
  expect(createURL('/user/wallet')).toBe('brevanto:///user/wallet');
});
