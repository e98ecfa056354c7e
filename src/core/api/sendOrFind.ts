import * as v from 'valibot';

import { watchSession } from '@/core/auth/sessionEpoch';
import { earliestNow } from '@/core/device/now';
import { MINUTE_MS } from '@/core/time/durations';

import type { ApiFailure } from './apiTypes';
import { sendOrLook } from './doubts';
import { isRefusal, SESSION_ENDED } from './failures';
import { heldRequests } from './heldRequests';

type Kind<Item> = {
  /** Names the doubts on the device. */
  readonly keepAs: string;
  readonly idOf: (item: Item) => string | null | undefined;
  /** When the item was made. One from before the latest try can't be what that has made. */
  readonly timeOf: (item: Item) => string | null | undefined;
  /** Whether a request with this key would make such an item. */
  readonly isMade: (item: Item, key: string) => boolean;
  /** An answer alone ends no doubt: until `settle` is told of the item, sending again leads to it. */
  readonly isSeenLater?: boolean;
};

type Request<Item, Made> = {
  /** Names what is sent. Requests with the same key are tries of one, and so are "chess" and "chess/hard". */
  readonly key: string;
  readonly send: () => Promise<Made>;
  /** The items among which the sent one would be. */
  readonly load: () => Promise<readonly Item[]>;
  /** What the player sees already, so that it can't be what is sent now. */
  readonly shown?: readonly Item[];
};

type Doubt = v.InferOutput<typeof doubt>;
const doubt = v.object({
  /** When the latest try began (ms). */
  since: v.number(),
  /** A 'missing' item is not told to the player as a doubt, but still looked for. */
  state: v.picklist(['open', 'missing', 'over']),
  /** The item that an answer has named. */
  made: v.nullish(v.string()),
  /** Items that the player has seen: never what a later try has made. */
  seen: v.array(v.string()),
});

/** The service's clock and this one may differ by the time that a slow answer takes. */
const CLOCK_TOLERANCE_MS = MINUTE_MS;
/** Older ones are ruled out by their time. */
const KEPT_SEEN = 20;

/**
 * For a call that takes no request id. After a lost answer the item is looked for: at once, and again before each further
 * try, which fails as long as that search does. So pressing again never makes a second one. A doubt ends when the player
 * sees the item, whichever way it came.
 *
 *     const tickets = createSendOrFind<Ticket>({ keepAs: 'ticket', idOf: …, timeOf: …, isMade: (one, body) => … });
 *     const { made } = await tickets.run({ key: body, send: …, load: … });
 */
export function createSendOrFind<Item>({ keepAs, idOf, timeOf, isMade, isSeenLater = false }: Kind<Item>) {
  const doubts = heldRequests(keepAs, doubt);
  type Own = ReturnType<typeof doubts.own>;
  /** The latest try of each request. While one is on its way, no item can show yet what becomes of it. */
  const tries = new Map<string, Promise<unknown>>();
  /** By key: ends a try whose item the player sees before its answer comes. */
  const arrivals = new Map<string, (item: Item) => void>();

  const isAnyOwn = (test: (known: Doubt) => boolean) =>
    doubts
      .own()
      .all()
      .some(([, known]) => test(known));
  const isMadeSince = (item: Item, key: string, since: number) =>
    isMade(item, key) && !(Date.parse(timeOf(item) ?? '') < since - CLOCK_TOLERANCE_MS);
  const fits = (item: Item, key: string, { since, made }: Doubt) => {
    const id = idOf(item) ?? '';
    const isNamed = id !== '' && id === made;
    // The player has seen it, or another request is known to have made it.
    const isTaken = isAnyOwn((other) => other.seen.includes(id) || (id !== '' && !isNamed && id === other.made));
    return !isTaken && (isNamed || isMadeSince(item, key, since));
  };
  const isRelated = (a: string, b: string) => `${a}/`.startsWith(`${b}/`) || `${b}/`.startsWith(`${a}/`);
  const relatedTo = (own: Own, key: string) => own.all().filter(([other]) => isRelated(other, key));

  function end(own: Own, key: string, known: Doubt): void {
    known.state = 'over';
    if (!isSeenLater || known.seen.length === 0) own.drop(key);
  }

  /** What one of these tries has made, if anything. While that can't be told, sending might make a second one: it fails. */
  async function lookFor(own: Own, open: ReturnType<typeof relatedTo>, look: Promise<Item | undefined>) {
    const found = await look.catch(() => null);
    if (found === null) {
      const isInDoubt = open.some(([, { state }]) => state === 'open');
      throw { outcome: isInDoubt ? 'unknown' : 'refused' } satisfies ApiFailure;
    }
    for (const [key, known] of open) {
      if (known.state === 'over') continue;
      if (!found) known.state = 'missing';
      if (!found || !fits(found, key, known)) continue;
      known.state = 'open';
      known.made = idOf(found);
      if (!isSeenLater) end(own, key, known);
    }
    void own.store();
    return found;
  }

  async function attempt<Made extends Item | undefined>(
    { key, send, load, shown = [] }: Request<Item, Made>,
    hasSessionEnded: () => boolean,
  ) {
    const own = await doubts.forTry();
    const related = relatedTo(own, key);
    // The latest first: what is found is its own, since a look before it was sent had found nothing.
    const open = related.filter(([, { state }]) => state !== 'over').sort(([, a], [, b]) => b.since - a.since);
    const arrival = new Promise<Item>((resolve) => arrivals.set(key, resolve));
    const findOf = async (tries: typeof open) =>
      (await load()).find((item) => tries.some(([other, known]) => fits(item, other, known)));

    const earlier = open.length > 0 && (await lookFor(own, open, Promise.race([findOf(open), arrival])));
    if (earlier) return { made: earlier, isEarlier: true };

    // Whatever an earlier try may still make comes after the look.
    const since = earliestNow();
    const seen = related.flatMap(([, known]) => known.seen).slice(-KEPT_SEEN);
    for (const item of shown) if (isMadeSince(item, key, since)) seen.push(idOf(item) ?? '');
    const known: Doubt = { since, state: 'open', seen };
    own.note(key, known);
    // From here on, an earlier item that the player comes across is not the answer.
    const sent = new Promise<Item>((resolve) => {
      arrivals.set(key, (item) => void (fits(item, key, known) && resolve(item)));
    });
    // The doubt is on the device before the request leaves: the app may be killed before any answer.
    await own.store();
    // A request leaves with the token of whoever is signed in by now.
    if (hasSessionEnded()) throw SESSION_ENDED;
    try {
      const made = await Promise.race([sendOrLook(send, () => findOf([[key, known]])), sent]);
      known.made = made && idOf(made);
      // The service may lead to one that the player has seen already.
      const id = known.made;
      if (!isSeenLater || !id || isAnyOwn((other) => other.seen.includes(id))) end(own, key, known);
      return { made, isEarlier: false };
    } catch (failure) {
      // A refusal says nothing of an earlier try.
      const isRepeat = open.some(([other]) => other === key);
      if (isRefusal(failure) && !isRepeat) end(own, key, known);
      else if (isRefusal(failure)) known.state = 'missing';
      throw failure;
    } finally {
      void own.store();
    }
  }

  return {
    /** Sends, unless an earlier try has made the item: then it resolves with that one. */
    run<Made extends Item | undefined>(request: Request<Item, Made>) {
      const hasSessionEnded = watchSession();
      const before = tries.get(request.key) ?? Promise.resolve();
      const trying = before.then(() => attempt(request, hasSessionEnded));
      tries.set(
        request.key,
        trying.catch(() => undefined),
      );
      return trying;
    },
    /** The player sees these items, which ends the doubts about them. Resolves with the keys of those requests. */
    async settle(items: readonly Item[]): Promise<string[]> {
      const own = doubts.own();
      await own.restored;
      const settled = [];
      // All at once: what is seen fits nothing any more.
      const matches = own.all().flatMap(([key, known]) => {
        const item = items.find((one) => fits(one, key, known));
        return item ? [{ key, known, item }] : [];
      });
      for (const { key, item } of matches)
        for (const [trying, tell] of arrivals) if (isRelated(trying, key)) tell(item);
      for (const { key, known, item } of matches) {
        if (known.state !== 'over') settled.push(key);
        known.seen.push(idOf(item) ?? '');
        end(own, key, known);
        void own.store();
      }
      return settled;
    },
    /** Whether an earlier try may have gone through. */
    isInDoubt: (key: string) => relatedTo(doubts.own(), key).some(([, { state }]) => state === 'open'),
    /** Calls back when `isInDoubt` may have changed, and returns the unsubscribe function. */
    onChange: doubts.onChange,
  };
}
