import { runtimeSettings } from '@/platform/runtimeSettings';

const build = runtimeSettings();

export const APP_VERSION = setting('APP_VERSION').trim();
/** Scheme of the links that open this build. */
export const APP_SCHEME = setting('APP_SCHEME');
export const ANDROID_PACKAGE = setting('ANDROID_PACKAGE');

/** Origin of the API and of the real-time channel, without a trailing slash. */
export const API_ORIGIN = withoutTrailingSlash(setting('API_ORIGIN'));
export const IS_STAGING = /staging/i.test(API_ORIGIN);
/** Base of the public "/open/…" links that players share outside the app. */
export const JOIN_LINK_BASE = API_ORIGIN.replace(/\/v1$/, '');
/** Origin of the web app. Without a setting it is the API's host with "app" in place of a leading "api". */
export const WEB_ORIGIN =
  withoutTrailingSlash(setting('WEB_ORIGIN')) || JOIN_LINK_BASE.replace(/\/\/(staging-)?api\./, '//$1app.');
/** The origin of the social sign-in endpoints. */
export const API_BASE_URL = API_ORIGIN;
/** @public */
export const BASE_URL = WEB_ORIGIN;
/** Origin of the public web site, which holds the legal pages. */
export const SITE_ORIGIN = withoutTrailingSlash(setting('SITE_ORIGIN')) || WEB_ORIGIN;
export const CLIENT_API_KEY = setting('CLIENT_API_KEY');

/** The content host's folder with art, sounds and music; empty when there is none. */
export const AUDIO_CDN_BASE = withoutTrailingSlash(setting('CONTENT_HOST'));
export const ART_CACHE_VERSION = setting('ART_CACHE_VERSION');

export const GEOLOCATION_ORIGIN = withoutTrailingSlash(setting('GEOLOCATION_ORIGIN'));
export const COMMUNITY_URL = IS_STAGING ? setting('COMMUNITY_STAGING_URL') : setting('COMMUNITY_URL');
/** Page from which the app is downloaded. */
export const DOWNLOAD_URL = setting('DOWNLOAD_URL');
/** The download URL of the current APK. */
export const APK_URL = setting('APK_URL');
/** The one folder from which the app downloads an update of itself; empty without a content host. */
export const APK_URL_PREFIX = AUDIO_CDN_BASE.replace(/^(https?:\/\/[^/]+).*/, '$1/app-releases/');
export const SHOW_APK_DOWNLOAD = isOn(setting('SHOW_APK_DOWNLOAD'));

export const SUPPORT_EMAIL = setting('SUPPORT_EMAIL');
export const OPERATOR = {
  name: setting('OPERATOR_NAME'),
  registration: setting('OPERATOR_REGISTRATION'),
  copyright: setting('OPERATOR_COPYRIGHT'),
} as const;

export const PUSH_PROJECT_ID = setting('PUSH_PROJECT_ID');
export const CRASH_AGENT_TOKEN = setting('CRASH_AGENT_TOKEN');
export const CRASH_AGENT_URL = setting('CRASH_AGENT_URL');
export const ANALYTICS_ID = setting('ANALYTICS_ID');
export const ANALYTICS_URL = setting('ANALYTICS_URL');
export const ANALYTICS_OFF = isOn(setting('ANALYTICS_OFF'));
/** A store build offers fewer wallet currencies and sends its own channel header. */
export const IS_STORE_BUILD = isOn(setting('STORE_BUILD'));

function setting(name: string): string {
  const value = build[name];
  return typeof value === 'string' ? value : '';
}

function withoutTrailingSlash(address: string): string {
  return address.replace(/\/+$/, '');
}

function isOn(text: string): boolean {
  return ['1', 'true', 'yes', 'on'].includes(text.trim().toLowerCase());
}
