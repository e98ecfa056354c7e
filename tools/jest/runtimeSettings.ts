import config from '../../app.config';

/** What tests get from the platform module of this name: the settings of a build without any of its own. */
export function runtimeSettings(): Readonly<Record<string, unknown>> {
  return config.extra?.settings;
}
