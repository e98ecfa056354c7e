import { requireOptionalNativeModule } from 'expo';
import Constants from 'expo-constants';

type Config = NonNullable<typeof Constants.expoConfig>;

/** The settings that this build was made with, by the names of app.config.ts. */
export function runtimeSettings(): Readonly<Record<string, unknown>> {
  return Constants.expoConfig?.extra?.settings ?? restoreConfig()?.extra?.settings ?? {};
}

/**
 * An over-the-air update may come with a manifest that lacks the app's configuration. The package's own is put in its
 * place, where the libraries look for it too: without a scheme, they can't make a link back to the app.
 */
function restoreConfig(): Config | null {
  const packaged: unknown = requireOptionalNativeModule('ExponentConstants')?.manifest;
  const config: Config | null = typeof packaged === 'string' ? JSON.parse(packaged) : null;
  const { manifest2 } = Constants;
  if (manifest2 && config) manifest2.extra = { ...manifest2.extra, expoClient: config };
  return config;
}
