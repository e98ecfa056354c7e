/*
 * Turns a welcome document of unknown shape into slides that a caller can show without further
 * checks. Rows pass through a lenient schema in which only the title is required, and the built-in
 * slides take over when no row survives. A separate check tells whether a text is a complete web
 * address.
 */
import * as v from 'valibot';

import { rowsOf, under, validRows } from '@/core/api/schemas';

export type WelcomeSlideContent = {
  readonly image_key: string;
  /** The URL of the slide's picture; empty to use the bundled one. */
  readonly image_url: string;
  readonly accessibility_label: string;
  readonly title: string;
  readonly body: string;
};

export type WelcomeContent = { readonly slides?: readonly WelcomeSlideContent[] };

/**
 * `satisfies` checks the shape but keeps the literal type, so `slides` is known to be present here
 * although `WelcomeContent` makes it optional.
 */
export const FALLBACK_WELCOME_CONTENT = {
  slides: [
    {
      image_key: 'welcome-1',
      image_url: '',
      title: 'Play. Win. Get paid.',
      body: 'Compete in skill-based tournaments and turn your gameplay into real money.',
      accessibility_label: 'Game controller and a Naira coin floating in indigo space',
    },
    {
      image_key: 'welcome-2',
      image_url: '',
      title: 'Real-money tournaments.',
      body: "Top the leaderboard, take home the prize pool. Lower entry levels to warm up, higher ones when you're ready — everyone plays the identical board, so the best run wins.",
      accessibility_label: 'Three-tier podium with a glowing trophy above the centre tier',
    },
    {
      image_key: 'welcome-3',
      image_url: '',
      title: 'Cash out, your way.',
      body: 'Send winnings to your bank or mobile money, in naira or cedis, with bank-grade encryption end to end.',
      accessibility_label: 'A wallet transferring funds securely to a bank card',
    },
    {
      image_key: 'welcome-4',
      image_url: '',
      title: 'Fund safely. Play instantly.',
      body: 'Top up by bank transfer, USSD, OPay or mobile money. Your money is encrypted, monitored and never shared.',
      accessibility_label: 'An open wallet with coins and security shields surrounding it',
    },
  ],
} as const satisfies WelcomeContent;

/**
 * A missing, null or wrongly typed text becomes empty instead of costing the whole slide.
 */
const textOrEmpty = v.fallback(v.string(), '');
/**
 * The title has no fallback, so a row whose title is an object, such as one text per language, is
 * dropped.
 */
const slide = v.object({
  image_key: textOrEmpty,
  image_url: textOrEmpty,
  accessibility_label: textOrEmpty,
  title: v.string(),
  body: textOrEmpty,
});

/** The document's readable slides, or the built-in ones when it has none. */
export function slidesOf(document: unknown): readonly WelcomeSlideContent[] {
  // The document goes in as the only row; the default covers a document for which nothing comes
  // back.
  const [slides = []] = validRows(under('slides', rowsOf(slide)), [document]);
  return slides.length > 0 ? slides : FALLBACK_WELCOME_CONTENT.slides;
}

export function isAbsoluteHttpUrl(text: string): boolean {
  try {
    // The parser lower-cases the scheme and keeps its colon, so "HTTPS:" passes and "mailto:" does
    // not.
    return /^https?:$/.test(new URL(text.trim()).protocol);
  } catch {
    // A relative path such as "/a.png" has no scheme and makes the constructor throw.
    return false;
  }
}
