/*
 * Answers the app's lookups of Expo native modules from a table of plain objects, which draw on
 * the host's config, owner and storage. The proxy at the end turns an entry into an event emitter
 * on first access and hands out that same object from then on. Calls that would open another app
 * wait in elsewhere before they return a result.
 */
import { elsewhere } from './app';
import { AudioPlayer } from './audio';
import { sqlite } from './database';
import { fileSystem } from './files';
import { host } from './host';
import { answer, EventEmitter, type Fake, lenient, SharedObject } from './lenient';
import { pushModules } from './pushes';
import { fetchModule } from './requests';
import { after } from './time';
import { updatesModule } from './updates';
import { frame } from './views';

/**
 * These references are taken once at load. A changed field of owner shows in the next call, but a
 * new object assigned to host.owner wouldn't.
 */
const { config, owner } = host;
const { secrets } = host.storage;

/** When the app throws "Cannot find native module" after an upgrade, the module's name is missing here. */
const modules: Record<string, object> = {
  ...pushModules,
  ExpoApplication: {
    applicationName: config.name,
    applicationId: config.android?.package,
    nativeApplicationVersion: config.version,
    nativeBuildVersion: String(config.android?.versionCode),
  },
  ExpoAsset: { downloadAsync: async (url: string) => url },
  ExpoAudio: { AudioPlayer },
  ExpoIntentLauncher: {
    async startActivity(action: string, options: object) {
      await elsewhere('activity', { action, ...options });
      return { resultCode: 0 };
    },
  },
  ExpoCrypto: {
    randomUUID: () => host.randomUUID(),
    // Fills the caller's array in place. A Uint8Array drops the fraction and keeps the low eight
    // bits, so 300.7 is stored as 44.
    getRandomValues: (array: Uint8Array) => array.forEach((_, i) => (array[i] = Math.random() * 2 ** 32)),
  },
  ExpoDevice: { isDevice: true, osName: 'Android', osVersion: '14', platformApiLevel: 34, deviceType: 1 },
  ExpoFetchModule: fetchModule,
  ExpoFontLoader: { getLoadedFonts: () => [], customNativeFonts: [] },
  ExpoImage: { prefetch: answer(true) },
  ExpoLocalAuthentication: {
    hasHardwareAsync: async () => owner.biometrics !== 'none',
    isEnrolledAsync: async () => owner.biometrics !== 'none',
    supportedAuthenticationTypesAsync: answer([1]),
    async authenticateAsync({ promptMessage }: { promptMessage: string }) {
      host.asked('biometrics', promptMessage);
      await after(500);
      // Any setting but 'match' fails and doubles as the error code, so 'none' gives { success:
      // false, error: 'none' }.
      return owner.biometrics === 'match' ? { success: true } : { success: false, error: owner.biometrics };
    },
  },
  ExpoLocalization: {
    getLocales: () => [{ languageTag: 'en-NG', languageCode: 'en', regionCode: 'NG', textDirection: 'ltr' }],
  },
  ExpoScreenOrientation: { getOrientationAsync: answer(1), supportsOrientationLockAsync: answer(true) },
  ExpoSecureStore: {
    // A missing key gives null, not undefined.
    getValueWithKeyAsync: async (key: string) => secrets.get(key) ?? null,
    // The value comes before the key here, the reverse of the order that secrets.set takes.
    setValueWithKeyAsync: async (value: string, key: string) => void secrets.set(key, value),
    deleteValueWithKeyAsync: async (key: string) => void secrets.delete(key),
  },
  ExpoSQLite: sqlite,
  ExpoUpdates: updatesModule,
  ExponentImagePicker: {
    // Since Android 13 the library needs no permission.
    requestMediaLibraryPermissionsAsync: answer({ status: 'granted', granted: true, canAskAgain: true }),
    async launchImageLibraryAsync() {
      await elsewhere('library');
      // Read after the wait, so picks changed meanwhile still count. The JSON round trip gives the
      // app its own copy, which it can change without touching owner.picks; no picks means
      // canceled with an empty list.
      return { canceled: owner.picks.length === 0, assets: JSON.parse(JSON.stringify(owner.picks)) as object[] };
    },
  },
  ExponentConstants: {
    manifest: JSON.stringify(config),
    executionEnvironment: 'bare',
    statusBarHeight: frame.insets.top,
  },
  FileSystem: fileSystem,
};
const silent = `
  ExpoBackgroundNotificationTasksModule ExpoBadgeModule ExpoClipboard ExpoCryptoAES ExpoDocumentPicker ExpoFontUtils ExpoGL
  ExpoHaptics ExpoKeepAwake ExpoLinearGradient ExpoLinking ExpoNavigationBar ExpoNotificationCategoriesModule
  ExpoNotificationChannelGroupManager ExpoNotificationPresenter ExpoNotificationScheduler ExpoNotificationsHandlerModule
  ExpoRouter ExpoSplashScreen ExpoSystemUI ExpoTopicSubscriptionModule ExpoWebBrowser ExponentFileSystem
  NativeModulesProxy`;
// Trimming keeps the leading line break from yielding an empty name. This runs after the table is
// built, so a name that stands in both would lose its behaviour.
for (const name of silent.trim().split(/\s+/)) modules[name] = {};

/**
 * Wrapped modules by name. Without this each access would make a new emitter, and listeners added
 * through one would miss events emitted on another.
 */
const started: Fake = {};

export const expoGlobals = {
  expo: {
    EventEmitter,
    NativeModule: EventEmitter,
    SharedObject,
    SharedRef: SharedObject,
    modules: new Proxy(modules, {
      get(known, name) {
        const module = known[String(name)];
        if (!module) return undefined;
        // Object.assign copies own properties only, so a module that is already an EventEmitter is
        // used directly and keeps the methods of its class.
        started[name] ??= lenient(module instanceof EventEmitter ? module : Object.assign(new EventEmitter(), module));
        return started[name];
      },
    }),
    getViewConfig: host.facts.viewConfig,
    uuidv4: () => host.randomUUID(),
  },
};
