import { createReportBox } from './reportBox';
import { type UncaughtKind, watchUncaughtErrors } from './uncaughtErrors';

type Attributes = Readonly<Record<string, string | number>>;

const box = createReportBox('crash-reports.json');
/** An error in a frame or a timer repeats many times a second, and would push every other report out of the box. */
const reported = new Set<string>();

/** Tells of faults that a player met. Reports made before the start wait for it. */
export const crashReporter = {
  /** Without an address nothing is sent or kept; a development build logs the reports instead. */
  start(token: string, { address }: { address: string }): void {
    void box.open({ address, token });
    watchUncaughtErrors(recordUncaught);
  },

  recordCustomEvent(type: string, name: string, attributes: Attributes = {}): void {
    void box.add({ type, name, attributes, at: Date.now() });
  },
};

/** Only the message and the stack: a rejected request's record may hold a player's data. */
function recordUncaught(kind: UncaughtKind, error: unknown): void {
  const { message = typeof error === 'string' ? error : 'Unknown error', stack = '' } = Object(error);
  const attributes = { errorMessage: String(message), stack: String(stack) };
  const key = `${kind} ${attributes.errorMessage}`;
  if (reported.has(key)) return;
  reported.add(key);
  crashReporter.recordCustomEvent('UncaughtError', kind, attributes);
}
