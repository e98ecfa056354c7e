import Constants from 'expo-constants';

/** The settings that this build was made with, by the names of app.config.ts. */
export function runtimeSettings(): Readonly<Record<string, unknown>> {
  return Constants.expoConfig?.extra?.settings ?? {};
}
