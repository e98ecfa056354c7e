import { stripVTControlCharacters } from 'node:util';

import type { Service } from '../../service/service';
import type { ServiceControl } from '../support/serviceControl';
import type { BadLine } from './badLine';
import type { BadLuck } from './badLuck';
import { type Books, Violation } from './books';
import type { Person } from './people';
import type { Phone } from './phone';
import type { Counts } from './tally';

/** A run that has ended on the phone. `score` is what its sheet showed, unless the app was killed before. */
type FinalScore = { readonly groupId: string; readonly endedAt: number; readonly score: number | null };

/** Everything that an action works with. */
export type Scene = {
  readonly phone: Phone;
  readonly line: BadLine;
  readonly luck: BadLuck;
  readonly service: Service;
  readonly control: ServiceControl;
  readonly books: Books;
  readonly counts: Counts;
  /** Lets time pass on the phone and in the service alike. */
  skip(seconds: number): Promise<void>;
  step: number;
  /** Who holds the phone, and who doesn't. */
  player: Person;
  other: Person;
  unsentScore: FinalScore | null;
  /** What the latest game-over sheet showed. */
  shownScore: number | null;
};

/** After so many tries the bad luck ends, and after so many more the app counts as stuck. */
const TRIES = { unlucky: 5, calm: 3 } as const;
const GIVING_UP = 0.25;

type Manner = {
  /** Some players leave it at a failure. The promise then resolves with undefined. */
  readonly canGiveUp?: boolean;
};

/** Does what a player does: tries, and starts over when it looked failed or the app died. */
export async function keepTrying<T>(scene: Scene, tryOnce: () => Promise<T>): Promise<T>;
export async function keepTrying<T>(scene: Scene, tryOnce: () => Promise<T>, manner: Manner): Promise<T | undefined>;
export async function keepTrying<T>(
  scene: Scene,
  tryOnce: () => Promise<T>,
  { canGiveUp = false }: Manner = {},
): Promise<T | undefined> {
  const { luck, counts } = scene;
  for (let tries = 1; ; tries += 1) {
    luck.isCalm = tries > TRIES.unlucky;
    try {
      return await tryOnce();
    } catch (failure) {
      if (failure instanceof Violation || tries >= TRIES.unlucky + TRIES.calm) throw failure;
      if (canGiveUp && luck.dice.chance('gives up', GIVING_UP)) {
        luck.story.push(`the player gives up after ${oneLine(failure)}`);
        counts.notes.add('payments that a player gave up after a failure');
        return undefined;
      }
      luck.story.push(`the player tries again after ${oneLine(failure)}`);
      counts.notes.add('tries that looked failed and were repeated');
    }
  }
}

export function oneLine(failure: unknown): string {
  return stripVTControlCharacters(String(failure)).replaceAll(/\s+/g, ' ').slice(0, 240);
}
