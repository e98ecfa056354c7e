/*
 * Passes events, screen views and the user id to the native analytics module, which is opened on
 * first use and shared by all calls. When there is none, the calls do nothing.
 */
import { ANALYTICS_ID, ANALYTICS_OFF, ANALYTICS_URL } from '@/core/settings/settings';
import { isString } from '@/core/text/textUtils';
import { type NativeAnalytics, openNativeAnalytics } from '@/platform/nativeAnalytics';

type Parameters = Readonly<Record<string, unknown>>;

const MAX_NAME_LENGTH = 40;
const MAX_TEXT_LENGTH = 100;

/**
 * Undefined means not tried yet; null means that analytics is off or could not be opened. Null is
 * remembered too, so opening is attempted once.
 */
let opened: NativeAnalytics | null | undefined;

/** @public */
export function nativeAnalyticsAvailable(): boolean {
  return analytics() !== null;
}

export function trackNativeEvent(name: string, parameters: Parameters = {}): void {
  analytics()?.logEvent(name, withinLimits(parameters));
}

export function trackNativeScreen(name: string): void {
  // Screen names do not pass through `withinLimits`, so they are cut here.
  const screen = name.slice(0, MAX_TEXT_LENGTH);
  analytics()?.logEvent('screen_view', { screen_name: screen, screen_class: screen });
}

export function setNativeAnalyticsUser(id: string | null | undefined): void {
  analytics()?.setUserId(id ?? null);
}

function analytics(): NativeAnalytics | null {
  if (opened === undefined) opened = ANALYTICS_OFF ? null : openNativeAnalytics(ANALYTICS_ID, ANALYTICS_URL);
  return opened;
}

/** Drops missing values and cuts names and texts to the lengths that the analytics service accepts. */
function withinLimits(parameters: Parameters): Parameters {
  // Only null and undefined are dropped; 0, false and an empty string are still sent.
  const kept = Object.entries(parameters).filter(([, value]) => value !== undefined && value !== null);
  return Object.fromEntries(
    kept.map(([name, value]) => [
      name.slice(0, MAX_NAME_LENGTH),
      isString(value) ? value.slice(0, MAX_TEXT_LENGTH) : value,
    ]),
  );
}
