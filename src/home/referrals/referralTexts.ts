/*
 * Holds the wording and the sums behind the referral pages, as pure functions without state. A
 * referral's status is looked up once in a table that feeds both the badge on the row and the
 * sentence on the profile sheet. Amounts come in as minor units, and each helper decides for
 * itself what counts as nothing earned.
 */
import { CURRENCY_SYMBOLS } from '@/core/money/currencies';
import type { ReferTerms } from '@/core/money/referralTerms';
import { upperFirst } from '@/core/text/textUtils';
import { formatDate } from '@/core/time/dateTexts';
import type { Step } from '@/home/HowItWorksSteps';
import type { Referral, ReferralSummary } from '@/home/referralTypes';
import type { IconName } from '@/kit/controls/Icon';
import type { Paint } from '@/kit/theme/paint';
import type { SheetUser } from '@/messaging/profile/UserProfileSheet';

/** `label` is the badge on the friend's row, and `line` the sentence on their profile sheet. */
type StatusLook = { readonly label: string; readonly line: string; readonly icon: IconName; readonly color: Paint };

/**
 * Also the fallback for a status that the table below does not hold, so an unfamiliar value shows
 * as pending instead of breaking the row.
 */
const PENDING: StatusLook = {
  label: 'Pending',
  line: 'Pending first deposit',
  icon: 'time-outline',
  color: 'neutralGray',
};

/**
 * The key type is unknown so that whatever status arrives can be looked up without a cast.
 */
const STATUS_LOOKS = new Map<unknown, StatusLook>([
  ['qualified', { label: 'Qualified', line: 'Qualified', icon: 'checkmark-circle', color: 'successBright' }],
  [
    'under_review',
    { label: 'Under review', line: 'Deposit made · reward under review', icon: 'hourglass-outline', color: 'warning' },
  ],
  [
    'not_paid',
    { label: 'Not paid', line: 'Not eligible for a reward', icon: 'close-circle-outline', color: 'neutralGray' },
  ],
]);

/**
 * Widened so that a lookup by any string may give undefined, which makes the type checker ask for
 * a fallback.
 */
const SYMBOLS: Readonly<Record<string, string | undefined>> = CURRENCY_SYMBOLS;

export function statusLook({ status }: Referral): StatusLook {
  return STATUS_LOOKS.get(status) ?? PENDING;
}

/** What a qualified friend brought, in whole units; empty when that is nothing. */
export function earnedText({ status, earned, currency }: Referral): string {
  if (status !== 'qualified' || earned <= 0) return '';
  // Rounds to whole units for the narrow row: 150060 / 100 is 1500.6, which becomes 1501 and is
  // then grouped by the device's locale. A missing or unknown currency leaves the number without a
  // symbol.
  return (SYMBOLS[currency ?? ''] ?? '') + Math.round(earned / 100).toLocaleString();
}

export function joinedText({ joined }: Referral): string {
  return `Joined ${formatDate(joined)}`;
}

/**
 * An empty email becomes null rather than an empty subtitle, and the earned part is added to the
 * status line only when there is an amount.
 */
export function referralToSheetUser(referral: Referral): SheetUser {
  const { icon, line } = statusLook(referral);
  const earned = earnedText(referral);
  return {
    id: referral.id,
    name: referral.name,
    subtitle: referral.email || null,
    meta: [
      { icon: 'calendar-outline', label: joinedText(referral) },
      { icon, label: earned ? `${line} · earned ${earned}` : line },
    ],
  };
}

/** The service's totals, or else the sums over the rows. Currencies that brought nothing are left out. */
export function earnedList({ earned_by_currency, referrals }: ReferralSummary): [currency: string, amount: number][] {
  const sums: Record<string, number> = {};
  for (const { currency, earned } of referrals) {
    // Rows without a currency are skipped, as there is no total they could be added to.
    if (currency && earned > 0) sums[currency] = (sums[currency] ?? 0) + earned;
  }
  // The row sums are used only when the service's totals are null or undefined; an empty object of
  // totals still wins and gives an empty list.
  return Object.entries(earned_by_currency ?? sums).filter(([, amount]) => amount > 0);
}

/** The third step is there only while a reward is on offer. */
export function referralSteps(terms: ReferTerms | undefined, offer: string | null): Step[] {
  const steps: Step[] = [
    {
      icon: 'share-social-outline',
      title: 'Share your code',
      description: 'Send your code or link to friends on any app.',
    },
    { icon: 'person-add-outline', title: 'They join & play', description: 'Your friend signs up with your code.' },
  ];
  // The last step needs both values, the terms for its title and the offer for its description.
  if (!terms || !offer) return steps;
  const oneEarns = terms.inviterPaid ? 'You earn' : 'They earn';
  // The "you both" test comes before inviterPaid and is case-sensitive, so the title depends on
  // how the text in terms.who begins.
  return [
    ...steps,
    {
      icon: 'gift-outline',
      title: terms.who.startsWith('you both') ? 'You both earn' : oneEarns,
      description: `${upperFirst(offer)}. Bonus credit is played in games before it can be withdrawn.`,
    },
  ];
}
