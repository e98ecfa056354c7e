import config from '../../app.config';

/** Replaces `platform/runtimeSettings` in tests with the default build settings. */
export function runtimeSettings(): Readonly<Record<string, unknown>> {
  return config.extra?.settings;
}
