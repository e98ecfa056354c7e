/*
 * Turns the referral rules into the sentence that invites a friend. `referTerms` words the reward
 * for one currency, `referOffers` collects the currencies that have one, `referOfferText` joins
 * them and `inviteLine` adds the frame. Null means that there is nothing to offer, and it passes
 * through to the final line.
 */
import { formatMoneyMinor } from './formatMoney';
import type { MonetizationConfig } from './monetization';

type Config = MonetizationConfig | null | undefined;

export type ReferTerms = {
  /** "you both get ₦500 bonus" */
  readonly who: string;
  /** "when they sign up" */
  readonly when: string;
  readonly inviterPaid: boolean;
};

export type ReferOffer = { readonly currency: string; readonly terms: ReferTerms };

/**
 * `whoGets` writes this prefix and `referOfferText` cuts it off by its length, so both must share
 * the same text.
 */
const YOU_GET = 'you get ';

/** The referral reward in one currency, or null when there is none. */
export function referTerms(config: Config, currency: string | null | undefined): ReferTerms | null {
  const referral = config?.referral;
  if (!referral?.enabled) return null;
  // A missing currency means NGN. Upper-casing matters because the amounts are looked up by the
  // exact code.
  const code = currency?.toUpperCase() || 'NGN';
  // An absent or negative amount counts as 0, which means no reward or no minimum deposit.
  const amountOf = (amounts: Readonly<Record<string, number | undefined>> | undefined) =>
    Math.max(0, amounts?.[code] ?? 0);
  const inviter = amountOf(referral.reward_to_referrer);
  const invitee = amountOf(referral.reward_to_referee);
  if (!inviter && !invitee) return null;
  const deposit = amountOf(referral.min_qualifying_deposit_minor);
  return {
    who: whoGets(inviter, invitee, code),
    when:
      referral.qualify_on === 'signup'
        ? 'when they sign up'
        : deposit
          ? `when they make a first deposit of ${formatMoneyMinor(deposit, code)} or more`
          : 'when they make their first deposit',
    inviterPaid: inviter > 0,
  };
}

/** @public */
export function referOpen(config: Config, currency: string): boolean {
  return referTerms(config, currency) !== null;
}

export function referOffers(config: Config, currencies: readonly (string | null | undefined)[]): ReferOffer[] {
  // The set keeps the first place of each code, so the caller's order decides the order of the
  // offers: "ngn", "NGN", "GHS" gives NGN, then GHS.
  const codes = new Set(currencies.map((currency) => currency?.toUpperCase() ?? '').filter(Boolean));
  return [...codes].flatMap((currency) => {
    const terms = referTerms(config, currency);
    return terms ? [{ currency, terms }] : [];
  });
}

/** One sentence without its full stop: "you get ₦500 bonus when …, or GH₵50 bonus when …". */
export function referOfferText(offers: readonly ReferOffer[]): string | null {
  if (offers.length === 0) return null;
  // "you get " is dropped from later offers only if every offer starts with it. Next to "they get"
  // or "you both get", a bare "GH₵50 bonus" would not say whose it is.
  const isShort = offers.every(({ terms }) => terms.who.startsWith(YOU_GET));
  return offers
    .map(({ terms }, i) => `${isShort && i > 0 ? terms.who.slice(YOU_GET.length) : terms.who} ${terms.when}`)
    .join(', or ');
}

export function referLine(config: Config, currency: string): string | null {
  // Falls back to NGN here, because `referOffers` drops an empty code.
  return referLineFor(config, [currency || 'NGN']);
}

export function referLineFor(config: Config, currencies: readonly (string | null | undefined)[]): string | null {
  return inviteLine(referOfferText(referOffers(config, currencies)));
}

export function inviteLine(text: string | null): string | null {
  return text && `Invite a friend: ${text}.`;
}

function whoGets(inviter: number, invitee: number, code: string): string {
  const [yours, theirs] = [formatMoneyMinor(inviter, code), formatMoneyMinor(invitee, code)];
  if (!invitee) return `${YOU_GET}${yours} bonus`;
  if (!inviter) return `they get ${theirs} bonus`;
  // Equal rewards share one amount; unequal ones name both, with the inviter's first.
  return inviter === invitee ? `you both get ${yours} bonus` : `${YOU_GET}${yours} and they get ${theirs} bonus`;
}
