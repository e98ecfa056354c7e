import { DAY_MS } from '@/core/time/durations';

import type { Group } from '../../../service/areas/tournaments/records';
import type { Order } from '../simulate';

/** What a player wants to enter. Without a slug it is any of today's games. */
export type Ask = {
  readonly offerId: string;
  readonly slug: string;
  readonly mode: 'quick' | 'public' | 'private';
  /** The friend's group that the player was invited to. */
  readonly invitedTo?: Group;
};

/** One press of Confirm. */
export type Press = {
  readonly number: number;
  readonly playerId: string;
  readonly ask: Ask;
  readonly at: number;
  /** The groups that the service has named in its answers, also in those that got lost. */
  readonly named: Set<Group>;
  /** When its request left. */
  sentAt: number;
  /** Its request has left, and the app hasn't heard that it was refused. */
  mayBePaid: boolean;
};

type Entry = { readonly press: Press; readonly group: Group; readonly at: number; seenAt: number };

/** What the players have pressed, paid and seen, and what must hold then. */
export function createEntryBooks({ time, note }: Order) {
  const presses: Press[] = [];
  const entries: Entry[] = [];
  const problems: string[] = [];

  const isSameWish = (a: Pick<Press, 'playerId' | 'ask'>, b: Pick<Press, 'playerId' | 'ask'>) =>
    a.playerId === b.playerId &&
    a.ask.offerId === b.ask.offerId &&
    (a.ask.slug === b.ask.slug || a.ask.slug === '' || b.ask.slug === '');
  /** As far as the player can tell. */
  const isMadeBy = (press: Press, { press: { playerId, ask }, group }: Entry) =>
    playerId === press.playerId &&
    ask.offerId === press.ask.offerId &&
    (press.ask.slug === '' || press.ask.slug === group.game.slug);
  const nameOf = (group: Group) => `${group.kind} ${group.game.slug} (${group.id})`;

  return {
    entriesOf: (playerId: string) => entries.filter(({ press }) => press.playerId === playerId),
    pressesOf: (playerId: string) => presses.filter((press) => press.playerId === playerId),
    press(playerId: string, ask: Ask): Press {
      const [number, at] = [presses.length + 1, time.now()];
      const press: Press = { number, playerId, ask, at, named: new Set(), sentAt: Infinity, mayBePaid: false };
      presses.push(press);
      return press;
    },
    /** The service has let the player in, and has taken the entry if it is a new one. */
    noteJoined(number: number, group: Group, isPaid: boolean): void {
      const press = presses[number - 1];
      if (!press) throw new Error('A join without a press.');
      press.named.add(group);
      if (!isPaid) return;
      note('service', `press ${press.number} pays for ${nameOf(group)}`);
      const unseen = entries.find(
        (entry) =>
          isSameWish(entry.press, press) &&
          entry.press !== press &&
          entry.seenAt > press.at &&
          // No look can find what a slow request makes later.
          entry.at < press.sentAt &&
          entry.group.status !== 'CANCELLED' &&
          press.at - entry.press.at < DAY_MS,
      );
      if (unseen) problems.push(`Press ${press.number} pays again for what press ${unseen.press.number} has paid.`);
      entries.push({ press, group, at: time.now(), seenAt: Infinity });
    },
    noteSeen(playerId: string, group: Group): void {
      note('player', `sees ${nameOf(group)}`);
      for (const entry of entries) {
        if (entry.group === group && entry.press.playerId === playerId) {
          entry.seenAt = Math.min(entry.seenAt, time.now());
        }
      }
    },
    /** The app has taken the player to a lobby by itself. */
    noteArrival(playerId: string, group: Group, alert: string | null): void {
      const press = presses.findLast((one) => one.playerId === playerId);
      if (!press) throw new Error('The app opens a lobby without a press.');
      const { number, ask, named } = press;
      note('phone', `press ${number} leads to ${nameOf(group)}${alert ? `: "${alert}"` : ''}`);
      const entry = entries.find((one) => one.group === group && one.press.playerId === playerId);
      if (ask.slug !== '' && group.game.slug !== ask.slug && entry?.press.ask.slug !== '') {
        problems.push(`Press ${number} was for ${ask.slug} and leads to ${group.game.slug}.`);
      }
      if (named.has(group)) {
        if (alert && entry?.press === press)
          problems.push(`Press ${number} has paid, and the player reads that it hasn't.`);
        return;
      }
      if (entry && entry.seenAt < press.at)
        problems.push(`Press ${number} leads to an entry that the player had seen.`);
      if (!alert) problems.push(`Press ${number} leads to an earlier entry without a word.`);
    },
    /** The sheet says that confirming pays nothing more if the entry went through. */
    notePromise(playerId: string, ask: Ask): void {
      const isTrue = presses.some(
        (press) =>
          isSameWish(press, { playerId, ask }) &&
          press.mayBePaid &&
          time.now() - press.at < 2 * DAY_MS &&
          !entries.some((one) => isMadeBy(press, one) && one.at >= press.at && one.seenAt < Infinity),
      );
      if (!isTrue)
        problems.push(`The sheet promises without a doubt that ${ask.slug || 'any game'} costs nothing more.`);
    },
    problem: (text: string) => void problems.push(text),
    check(): void {
      if (problems.length > 0) throw new Error(problems.join('\n'));
    },
  };
}
