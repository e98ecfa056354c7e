import { callApi } from '@/core/api/callApi';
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

/** Queues an event for the service. Events are worth no retry: a batch that fails is lost. */
export function recordEvent(name: string, properties: Properties = {}): void {
  queue = [...queue, { name, properties, at: Date.now() }].slice(-MAX_QUEUED);
  if (queue.length >= BATCH_SIZE) flush();
  else scheduled ??= setTimeout(flush, SEND_DELAY_MS);
}

export function configureAnalytics(build: { readonly platform: string; readonly appVersion: string }): void {
  ({ platform, appVersion } = build);
  sessionId ??= `${Date.now().toString(36)}-${Math.random().toString(36).slice(2, 10)}`;
}

/** The app may never come back from the background, so what is queued leaves before. */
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
    // Measuring never disturbs the player.
  });
}
