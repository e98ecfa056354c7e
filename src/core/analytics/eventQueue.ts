import { callApi } from '@/core/api/callApi';
import { now } from '@/core/device/now';
import { subscribeForeground } from '@/platform/appState';

type Properties = Readonly<Record<string, unknown>>;
type QueuedEvent = { readonly name: string; readonly properties: Properties; readonly at: number };

const MAX_QUEUED = 200;
const BATCH_SIZE = 50;
const SEND_DELAY_MS = 8000;

let queue: readonly QueuedEvent[] = [];
let scheduled: ReturnType<typeof setTimeout> | null = null;
let sessionId: string | null = null;
let platform = 'unknown';
let appVersion = '';

/** Queues an analytics event for the service. A batch that fails is dropped, not retried. */
export function recordEvent(name: string, properties: Properties = {}): void {
  queue = [...queue, { name, properties, at: now() }].slice(-MAX_QUEUED);
  if (queue.length >= BATCH_SIZE) flush();
  else scheduled ??= setTimeout(flush, SEND_DELAY_MS);
}

export function configureAnalytics(build: { readonly platform: string; readonly appVersion: string }): void {
  ({ platform, appVersion } = build);
  sessionId ??= `${now().toString(36)}-${Math.random().toString(36).slice(2, 10)}`;
}

/**
 * Sends the queue whenever the app goes to the background, where it may be killed. Returns the unsubscribe function.
 */
export function startAnalyticsLifecycle(): () => void {
  return subscribeForeground((isForeground) => {
    if (!isForeground) flush();
  });
}

function flush(): void {
  if (scheduled !== null) clearTimeout(scheduled);
  scheduled = null;
  if (queue.length === 0) return;
  const events = queue.slice(0, BATCH_SIZE);
  queue = queue.slice(BATCH_SIZE);
  const body = { events, session_id: sessionId, platform, app_version: appVersion };
  callApi('POST', '/v1/events', { body, optionalData: true, fallback: '' }).catch(() => {
    // A failed analytics request must not affect the player.
  });
}
