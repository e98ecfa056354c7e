/*
 * Defines the bonus explanation, its built-in version and the reader that brings an unknown
 * document into that shape. The reader falls back in two degrees: a document that isn't an object
 * gives the whole default, while one with unusable sections keeps its own title and gets only the
 * sections from the default.
 */
import * as v from 'valibot';

import { lenient } from '@/core/api/schemas';

/**
 * Only `sections` is sure to be there; whoever shows the rest must allow for its absence.
 */
export type BonusInfo = {
  readonly title?: string;
  readonly intro?: string;
  readonly sections: readonly { readonly heading: string; readonly body: string }[];
  readonly footnote?: string;
};

export const BONUS_INFO_DEFAULT: BonusInfo = {
  title: 'How your bonus works',
  intro: 'Bonus is free entry credit. Play with it, keep what you win, and use it before it expires.',
  sections: [
    {
      heading: 'Where bonus comes from',
      body: 'We fund it, and it lands in your Bonus balance, not your cash balance. You get it as a welcome bonus when you sign up, as a referral bonus when someone you invited makes their first deposit, and as the prize of a FREE tournament.',
    },
    {
      heading: 'Playing with bonus',
      body: 'Bonus pays the entry fee of tournaments marked "bonus eligible". An entry takes your bonus first, then your cash. Each tournament sets how much of its fee bonus may cover, and you see that limit before you confirm.',
    },
    {
      heading: 'What you win is yours',
      body: 'Win a paid tournament and the whole prize is real balance that you can withdraw, whether you entered with cash, bonus or both. There is nothing to unlock and nothing to play through.',
    },
    {
      heading: 'Bonus expires',
      body: 'A welcome or campaign bonus lasts 30 days and a referral bonus 60 days from the day it is credited. The date is on your wallet, and we remind you a week and a day before. Winnings are cash and never expire.',
    },
  ],
  footnote:
    'Bonus on its own cannot be withdrawn — it is credit to play with, not cash. Limits can change over time; this page always shows the current rules.',
};

/**
 * `lenient` wraps the list, not its entries, so a single section without a body makes the whole
 * list unusable.
 */
const bonusDocument = v.object({
  title: lenient(v.string()),
  intro: lenient(v.string()),
  sections: lenient(v.array(v.object({ heading: v.string(), body: v.string() }))),
  footnote: lenient(v.string()),
});

/** The service's document, with the built-in sections when it has no list of its own. */
export function readBonusInfo(document: unknown): BonusInfo {
  const read = v.safeParse(bonusDocument, document);
  if (!read.success) return BONUS_INFO_DEFAULT;
  // The other built-in texts are not filled in: a document with just a title gets the built-in
  // sections but no intro. An empty list is kept, since `??` replaces only null and undefined.
  return { ...read.output, sections: read.output.sections ?? BONUS_INFO_DEFAULT.sections };
}
