import { createReportBox } from './reportBox';

type Attributes = Readonly<Record<string, string | number>>;

const box = createReportBox('crash-reports.json');

/** Tells of faults that a player met. Reports made before the start wait for it. */
export const crashReporter = {
  /** Without an address nothing is sent or kept; a development build logs the reports instead. */
  start(token: string, { address }: { address: string }): void {
    void box.open({ address, token });
  },

  recordCustomEvent(type: string, name: string, attributes: Attributes = {}): void {
    void box.add({ type, name, attributes, at: Date.now() });
  },
};
