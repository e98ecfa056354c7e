import { MAX_REPLAY_EVENTS, type ReplayEvent, type ReplayLog } from './replayLog';

/** Supplies the device facts of a log. All recorders share one source. */
export type ReplayDeviceSource = {
  /** The kind of input behind the action that is being logged. */
  input(): 'touch' | 'keyboard' | null;
  form(): 'phone' | 'tablet' | null;
  /** Called when a new log begins. */
  begin?(): void;
  signals?(): { readonly flags: readonly string[]; readonly hidden_ms: number };
};

type Draft = Omit<ReplayLog, 'events' | 'ms'> & { events: ReplayEvent[]; ms?: number[] };

/** Builds the input log of a competitive run. Practice rounds have no recorder. */
export class ReplayRecorder {
  static device: ReplayDeviceSource | null = null;

  /** How many actions were made, also while there is no log. */
  actions = 0;
  private log: Draft | null = null;
  private tickNow = 0;
  private t0: number | null = null;
  private pendingTruncated = false;
  private readonly kinds = new Set<'touch' | 'keyboard'>();

  constructor(
    private readonly game: string,
    private readonly engine: number,
    private readonly ticked: boolean,
  ) {}

  /** Starts the log of a board dealt from `seed`. An existing log with the same seed is kept. */
  start(seed: number): void {
    if (this.log?.seed === seed) return;
    const { device } = ReplayRecorder;
    this.tickNow = 0;
    this.kinds.clear();
    device?.begin?.();
    const form = device?.form();
    this.t0 = this.ticked ? null : performance.now();
    this.log = {
      v: 1,
      game: this.game,
      engine: this.engine,
      seed,
      events: [],
      ...(form && { form }),
      ...(!this.ticked && { ms: [] }),
      ...(this.pendingTruncated && { truncated: true }),
    };
    this.pendingTruncated = false;
  }

  /** Continues a stored log. Returns false when it is missing, malformed, or of another game or engine. */
  restore(stored: ReplayLog | null | undefined): boolean {
    if (!stored || stored.v !== 1 || stored.game !== this.game || stored.engine !== this.engine) return false;
    if (!Array.isArray(stored.events)) return false;
    const { ms, ...log } = stored;
    const timed = !this.ticked && Array.isArray(ms) && ms.length === stored.events.length;
    this.log = { ...log, events: [...stored.events], ...(timed && { ms: [...ms] }) };
    // Time spent away is not counted: the next event's time continues from the last one's.
    this.t0 = timed ? performance.now() - (ms.at(-1) ?? 0) : null;
    this.tickNow = this.ticked ? Math.max(stored.endTick ?? 0, stored.events.at(-1)?.[0] ?? 0) : 0;
    this.kinds.clear();
    if (stored.input === 'mixed') this.kinds.add('touch').add('keyboard');
    else if (stored.input) this.kinds.add(stored.input);
    return true;
  }

  /** Marks the next log as truncated, because earlier input of this attempt is lost. */
  expectTruncated(): void {
    this.log = null;
    this.tickNow = 0;
    this.t0 = null;
    this.pendingTruncated = true;
  }

  advanced(ticks: number): void {
    if (this.log && this.ticked && ticks > 0) this.tickNow += Math.floor(ticks);
  }

  op(name: string, ...args: (number | string | boolean)[]): void {
    this.actions += 1;
    const { log } = this;
    if (!log) return;
    if (log.events.length >= MAX_REPLAY_EVENTS) {
      this.log = { ...log, truncated: true };
      return;
    }
    const kind = ReplayRecorder.device?.input();
    if (kind) this.kinds.add(kind);
    const values = args.map((value) => (typeof value === 'boolean' ? Number(value) : value));
    log.events.push([this.ticked ? this.tickNow : log.events.length, name, ...values]);
    if (log.ms && this.t0 !== null) log.ms.push(Math.max(0, Math.round(performance.now() - this.t0)));
  }

  /** A copy of the current log; later actions don't change it. */
  toJSON(): ReplayLog | null {
    const { log } = this;
    if (!log) return null;
    const [kind] = this.kinds;
    const signals = ReplayRecorder.device?.signals?.();
    return {
      ...log,
      events: log.events.slice(),
      ...(log.ms && { ms: log.ms.slice() }),
      ...(kind && { input: this.kinds.size > 1 ? 'mixed' : kind }),
      ...(signals?.flags.length && { flags: signals.flags }),
      ...(signals && signals.hidden_ms > 0 && { hidden_ms: Math.round(signals.hidden_ms) }),
      ...(this.ticked && { endTick: this.tickNow }),
    };
  }

  reset(): void {
    this.log = null;
    this.tickNow = 0;
    this.t0 = null;
    this.pendingTruncated = false;
    this.kinds.clear();
  }
}
