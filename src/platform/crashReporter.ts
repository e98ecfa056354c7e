import { createReportBox } from './reportBox';
import { type UncaughtKind, watchUncaughtErrors } from './uncaughtErrors';

type Attributes = Readonly<Record<string, string | number>>;

const box = createReportBox('crash-reports.json');
/**
 * The errors already reported. One in a frame or timer repeats many times a second and would evict all other reports.
 */
const reported = new Set<string>();

/** Reports errors to the crash service. Reports made before `start` are queued. */
export const crashReporter = {
  /** Starts reporting. Without a URL nothing is sent or kept, and a development build logs the reports instead. */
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
