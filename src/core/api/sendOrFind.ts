import { isRefusal } from './failures';

type Request<Item> = {
  /** Names what is sent: requests with the same key are tries of one. */
  readonly key: string;
  readonly send: () => Promise<Item>;
  /** The items among which the sent one would be. */
  readonly load: () => Promise<readonly Item[]>;
  /** Whether `send` has made this item. It must not fit an item from before the first try. */
  readonly isMade: (item: Item) => boolean;
};

/** For the `useAction` around `run`, which has looked by itself before it fails. */
export const SAFE_TO_REPEAT = {
  recheck: async () => undefined,
  unconfirmed: "We couldn't confirm that. Please try again: nothing is sent twice.",
} as const;

/**
 * For a call that takes no request id. After a lost answer the item is looked for: at once, and again before each further
 * try, which fails as long as that search does. So pressing again never makes a second one.
 *
 *     const tickets = createSendOrFind<Ticket>();
 *     const ticket = await tickets.run({ key: body, send: …, load: …, isMade: (one) => one.body === body });
 */
export function createSendOrFind<Item>() {
  /** The first try of each request whose outcome is unknown. */
  const inDoubt = new Map<string, Request<Item>>();

  async function find({ key, load, isMade }: Request<Item>): Promise<Item | undefined> {
    const made = (await load()).find(isMade);
    if (made) inDoubt.delete(key);
    return made;
  }

  return {
    async run(request: Request<Item>): Promise<Item> {
      const first = inDoubt.get(request.key);
      const earlier = first && (await find(first));
      if (earlier) return earlier;
      try {
        const made = await request.send();
        inDoubt.delete(request.key);
        return made;
      } catch (failure) {
        if (isRefusal(failure)) throw failure;
        inDoubt.set(request.key, first ?? request);
        const made = await find(first ?? request).catch(() => undefined);
        if (!made) throw failure;
        return made;
      }
    },
    /** Items that came in another way end the doubts about them. Resolves with the keys of those requests. */
    settle(items: readonly Item[]): string[] {
      const settled = [...inDoubt.values()].filter(({ isMade }) => items.some(isMade)).map(({ key }) => key);
      for (const key of settled) inDoubt.delete(key);
      return settled;
    },
  };
}
