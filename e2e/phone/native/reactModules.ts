/*
 * Holds the table of native modules that React Native and its libraries look up by name, and the
 * globals through which they do so. Modules that matter have real answers, mostly wrapped in
 * `lenient`, so that other calls on them answer nothing instead of failing. Values such as the
 * window's size and the initial app state are fixed on load, while functions such as
 * `networkState` read `device` anew at each call, so that a change of the phone shows at once.
 */
import { gestureModule } from './gestures';
import { host } from './host';
import { answer, lenient, nothing } from './lenient';
import { networkingModule, webSocketModule } from './requests';
import { guarded, later, timeGlobals, uptime } from './time';
import { documentModule, frame, uiManager } from './views';

type Tell = (value: unknown) => void;

const { device } = host;
const size = { width: device.width, height: device.height, scale: 2, fontScale: 1 };
/**
 * Needs a version with three plain numbers: "1.2.3" gives 1, 2 and 3.
 */
const [major, minor, patch] = host.facts.versions.reactNative.split('.').map(Number);
/**
 * For modules that hand out constants through `getConstants`. An entry in `known` would replace
 * that function, as it is spread last.
 */
const withConstants = (constants: object, known?: object) => lenient({ getConstants: () => constants, ...known });

/** On many VPNs Android says that the internet can't be reached, although it can. */
export const networkState = () => ({
  type: device.isOnline ? 'vpn' : 'none',
  isConnected: device.isOnline,
  isInternetReachable: false,
  details: null,
});

/** What React Native's own modules and the libraries' older ones answer. */
const modules: Record<string, object> = {
  Appearance: lenient({ getColorScheme: () => 'light' }),
  AppState: withConstants(
    { initialAppState: device.state },
    { getCurrentAppState: (tell: Tell) => tell({ app_state: device.state }) },
  ),
  DeviceInfo: withConstants({ Dimensions: { window: size, screen: size }, isEdgeToEdge: true }),
  ExceptionsManager: lenient({ reportException: host.failed }),
  ImageLoader: lenient({ getSize: answer([100, 100]), prefetchImage: answer(true), queryCache: answer({}) }),
  IntentAndroid: lenient({ getInitialURL: async () => device.link, canOpenURL: answer(true) }),
  // Of the older animations only the end matters here.
  NativeAnimatedModule: lenient({
    // Every animation ends after 300 ms of the phone's time, whatever its configuration says, and
    // reports its target as the value reached. No steps between are sent.
    startAnimatingNode: (_id: number, _node: number, { toValue }: { toValue: number }, ended?: Tell) =>
      later(() => ended?.({ finished: true, value: toValue }), 300),
  }),
  NativeDOMCxx: lenient(documentModule),
  NativeIdleCallbacksCxx: {
    // Returns the timer's id, which is what `cancelIdleCallback` needs, as it is the same function
    // as `clearTimeout`.
    requestIdleCallback: (run: () => void) => later(run, 20),
    cancelIdleCallback: timeGlobals.clearTimeout,
  },
  NativeMicrotasksCxx: { queueMicrotask: (run: () => void) => host.queueMicrotask(() => guarded(run)) },
  // Each flag then has its default.
  NativeReactNativeFeatureFlagsCxx: lenient(),
  NativePerformanceCxx: lenient({ now: uptime }),
  Networking: lenient(networkingModule),
  PlatformConstants: withConstants({
    reactNativeVersion: { major, minor, patch, prerelease: null },
    Version: 34,
    Release: '14',
    Brand: 'Any',
    Manufacturer: 'Any',
    Model: 'Phone',
    uiMode: 'normal',
  }),
  RNCNetInfo: lenient({ getCurrentState: async () => networkState() }),
  RNCSafeAreaContext: withConstants({ initialWindowMetrics: frame }),
  RNGestureHandlerModule: lenient(gestureModule),
  SourceCode: withConstants({ scriptURL: 'assets://index.android.bundle' }),
  StatusBarManager: withConstants({ HEIGHT: frame.insets.top }),
  WebSocketModule: lenient(webSocketModule),
};

/**
 * Modules that only have to exist: their constants are empty and their calls answer nothing.
 */
const silent = `
  AccessibilityInfo BlobModule Clipboard DeviceEventManager DialogManagerAndroid FileReaderModule I18nManager
  PermissionsAndroid ReanimatedModule RNGoogleSignin RNSModule RNSVGRenderableModule RNSVGSvgViewModule ShareModule
  ToastAndroid UIManager Vibration WorkletsModule`;
// This runs after the table above is built, so a name that stands in both would lose its answers
// there.
for (const name of silent.trim().split(/\s+/)) modules[name] = withConstants({});

/**
 * Both ways of looking up a module read the same table and give null for an unknown name, so a
 * library sees such a module as absent rather than as an empty one.
 */
export const reactGlobals = {
  nativeModuleProxy: new Proxy(modules, { get: (known, name) => known[String(name)] ?? null }),
  __turboModuleProxy: (name: string) => modules[name] ?? null,
  RN$LegacyInterop_UIManager_getConstants: () => ({}),
  RN$LegacyInterop_UIManager_getConstantsForViewManager: () => ({}),
  RN$LegacyInterop_UIManager_getDefaultEventTypes: () => ({}),
  nativeFabricUIManager: uiManager,
  nativeLoggingHook: nothing,
};
