import Constants from 'expo-constants';

declare global {
  var BREVANTO_SETTINGS: Readonly<Record<string, unknown>> | undefined;
}

/** A page that serves a built app may set BREVANTO_SETTINGS first, so one build can talk to any local service. */
export function runtimeSettings(): Readonly<Record<string, unknown>> {
  return { ...Constants.expoConfig?.extra?.settings, ...globalThis.BREVANTO_SETTINGS };
}
