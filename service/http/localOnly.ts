import type { IncomingMessage } from 'node:http';

/** Pages that may use the service: the app as this machine serves it. */
export const LOCAL_ORIGIN = /^https?:\/\/(localhost|127\.0\.0\.1)(:\d+)?$/;

/** 10.0.2.2 is this machine as an Android emulator sees it. */
const LOCAL_HOST = /^(localhost|127\.0\.0\.1|10\.0\.2\.2)(:\d+)?$/;

/**
 * Listening on loopback keeps other machines out, but not other sites' pages in this machine's browser. Those can
 * POST without asking first, and can read the answers once their own host name resolves to 127.0.0.1.
 */
export function isFromThisMachine({ headers: { host = '', origin } }: IncomingMessage): boolean {
  // The phone's WebSocket names the service itself as its origin.
  return LOCAL_HOST.test(host) && (origin === undefined || LOCAL_ORIGIN.test(origin) || origin === `http://${host}`);
}
