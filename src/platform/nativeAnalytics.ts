/*
 * Queues analytics events in a report box, each stamped with the time and the user id that is
 * current when it is logged.
 */
import { createReportBox } from './reportBox';

type Parameters = Readonly<Record<string, unknown>>;

export type NativeAnalytics = {
  logEvent(name: string, parameters: Parameters): void;
  setUserId(id: string | null): void;
};

/** The analytics client, or null when the build has no analytics settings. */
export function openNativeAnalytics(id: string, address: string): NativeAnalytics | null {
  // An empty id or address gives null before a box is created.
  if (!id || !address) return null;
  const box = createReportBox('analytics.json');
  let userId: string | null = null;
  void box.open({ address, token: id });
  return {
    logEvent(name, parameters) {
      void box.add({ name, parameters, user_id: userId, at: Date.now() });
    },
    // Affects later events only; those already added keep the id they had.
    setUserId(next) {
      userId = next;
    },
  };
}
