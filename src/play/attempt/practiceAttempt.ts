import { createAttemptView, type GameAttempt } from './attemptView';
import type { GameSnapshot } from './gameSnapshot';
import { createRunClock } from './runClock';
import type { Timing } from './timing';

type Options = {
  readonly slug: string;
  /** The key under which a round's clock is kept. Without one, a round that is left gets a full clock again. */
  readonly practiceKey?: string | undefined;
  readonly preRollMs?: number;
};

type Ports = Timing & {
  /** The signed-in user, whose rounds are kept apart from other users'. */
  readonly owner: string;
};

/** How long a round lasts. */
const ROUND_MS = { withKey: 300_000, withoutKey: 240_000 } as const;

/** Unfinished rounds, by user and game. Kept in memory only. */
const rounds = new Map<string, { readonly board?: GameSnapshot; readonly deadlineMs?: number }>();

/** One practice round after another. The service hears nothing of them. */
export function createPracticeAttempt(options: Options, ports: Ports): GameAttempt {
  const { slug, practiceKey, preRollMs = 3000 } = options;
  const { now } = ports;
  const key = `${ports.owner}:${slug}`;
  const roundMs = practiceKey ? ROUND_MS.withKey : ROUND_MS.withoutKey;
  let isOpen = false;

  const { view, change, subscribe } = createAttemptView({ isPractice: true, competitionEndsAt: null }, ({ status }) =>
    clock.run(isOpen && status === 'ready'),
  );
  const clock = createRunClock({
    ...ports,
    preRollMs,
    keep(deadlineMs) {
      if (practiceKey) rounds.set(key, { ...rounds.get(key), deadlineMs });
    },
    show: change,
  });

  async function restart(): Promise<void> {
    rounds.delete(key);
    clock.schedule(now() + roundMs, { practiceMs: roundMs });
    change({ resumedState: null });
  }

  return {
    replay: null,
    view,
    subscribe,
    open(): void {
      isOpen = true;
      const { board = null, deadlineMs = 0 } = rounds.get(key) ?? {};
      if (deadlineMs > now()) clock.schedule(deadlineMs);
      else clock.schedule(now() + roundMs, { practiceMs: roundMs });
      change({ status: 'ready', deal: view().deal + 1, resumed: board !== null, resumedState: board });
    },
    close(): void {
      isOpen = false;
      clock.stop();
    },
    saveState: (board) => void rounds.set(key, { ...rounds.get(key), board }),
    setForeground: () => undefined,
    /** A round that has ended is not gone on with. */
    submit: async () => void rounds.delete(key),
    restart,
    retryStart: restart,
    isTimeUp: clock.isUp,
    armClock: clock.arm,
    setHelpOpen: (isHelpOpen) => (isHelpOpen ? clock.openHelp(null) : clock.closeHelp()),
  };
}
