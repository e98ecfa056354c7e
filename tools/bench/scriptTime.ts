/** An event of a Chromium trace; times are in microseconds. */
export type TraceEvent = {
  readonly name: string;
  readonly pid: number;
  readonly tid: number;
  readonly ts: number;
  readonly dur?: number;
  /** Processor time of the thread: other work on the machine does not add to it. */
  readonly tdur?: number;
  readonly args?: { readonly data?: { readonly url?: string; readonly message?: string } };
};

export const TRACE_CATEGORIES = ['devtools.timeline', 'disabled-by-default-devtools.timeline', 'v8.execute'];
export const FRAME_MARK = 'bench frame';

/** For each frame the milliseconds that the app's scripts ran. The tasks in which the test driver reads the page don't count. */
export function scriptMsByFrame(trace: readonly TraceEvent[]): number[] {
  const isMark = (event: TraceEvent) => event.args?.data?.message === FRAME_MARK;
  const page = trace.find(isMark);
  const events = trace.filter(({ pid, tid }) => pid === page?.pid && tid === page.tid).sort((a, b) => a.ts - b.ts);

  const frames: number[] = [];
  let isAppTask = false;
  let countedUntil = 0;
  for (const event of events) {
    const { name, ts, dur = 0, tdur = dur } = event;
    if (isMark(event)) frames.push(0);
    if (name === 'RunTask') isAppTask = false;
    if (name === 'FunctionCall' && event.args?.data?.url?.includes('/_expo/')) isAppTask = true;
    const isScript = name === 'FunctionCall' || name === 'RunMicrotasks';
    if (!isScript || !isAppTask || ts < countedUntil || frames.length === 0) continue;
    countedUntil = ts + dur;
    frames.push((frames.pop() ?? 0) + tdur / 1000);
  }
  return frames;
}
