/*
 * Sends an app event first to the event queue and then to native analytics, while screen names and
 * the user id go to the native side alone.
 */
import { recordEvent } from './eventQueue';
import { setNativeAnalyticsUser, trackNativeEvent, trackNativeScreen } from './nativeEvents';

/** The app's analytics events and the properties of each. */
type AppEvents = {
  sign_up: { readonly method: string };
  referral_signup: { readonly method: string };
  login: { readonly method: string };
  tournament_entered: {
    readonly tier: string;
    readonly scope: string;
    readonly currency: string;
    readonly paid_with: 'gift' | 'wallet';
  };
  deposit_initiated: { readonly currency: string; readonly amount_bucket: string; readonly rail: string };
  deposit_completed: { readonly currency: string; readonly amount_bucket: string };
  withdrawal_requested: { readonly currency: string };
};

/**
 * The compiler ties `properties` to `name`: 'login' needs a `method`, and 'tournament_entered'
 * needs all four of its fields. Nothing is checked at run time.
 */
export function trackEvent<Name extends keyof AppEvents>(name: Name, properties: AppEvents[Name]): void {
  recordEvent(name, properties);
  trackNativeEvent(name, properties);
}

/** @public */
export function trackScreen(name: string): void {
  trackNativeScreen(name);
}

/** @public */
export function setAnalyticsUser(id: string | null | undefined): void {
  setNativeAnalyticsUser(id);
}
