import { formatMoneyMinor } from '@/core/money/formatMoney';
import { dotted } from '@/core/text/dotted';

import { feeWhy, formatPercent, refundPromise } from './feeTexts';
import {
  isLadder,
  ladderPlacesText,
  ladderSummary,
  payAllSummary,
  placeAmounts,
  placesText,
  type PrizeRow,
  risingExamples,
  topPlacesText,
} from './prizeTexts';
import type { PrizeExample, PrizeRules } from './prizeTypes';

export type PrizeSplitInput = {
  readonly rules: PrizeRules | null | undefined;
  readonly examples: readonly PrizeExample[] | null | undefined;
  readonly entry: number;
  /** The currency of the prize figures. */
  readonly currency: string;
};

export type PrizeSplitLines = {
  readonly entryLine: string;
  readonly rows: readonly PrizeRow[];
  readonly note: string | null;
  readonly refundLine: string | null;
  readonly feeWhyLine: string | null;
};

type Layout = Pick<PrizeSplitLines, 'rows' | 'note'>;

/** A tournament's examples, sorted for the layouts. */
type Worked = {
  readonly rules: PrizeRules;
  readonly currency: string;
  /** Groups that are not full, fewest players first. */
  readonly rising: readonly PrizeExample[];
  readonly full: PrizeExample | undefined;
};

const BELOW_ENTRY = 'A paid place can be less than the entry.';

/** A tournament's worked prize examples in words, or null when there are none to tell. */
export function prizeSplitLines({ rules, examples, entry, currency }: PrizeSplitInput): PrizeSplitLines | null {
  const usable = (examples ?? []).filter(({ places }) => places.length > 0);
  const [first] = usable;
  if (!rules || !first) return null;
  const isFree = entry === 0;
  const freePrize = isFree ? formatMoneyMinor(first.net_pool, currency) : null;
  const rising = risingExamples(usable.filter(({ is_full }) => !is_full));
  return {
    entryLine: isFree
      ? `Free entry · the prize is ${freePrize}, paid by Brevanto`
      : paidEntryLine(entry, rules, currency),
    ...layoutOf({ rules, currency, rising, full: usable.find(({ is_full }) => is_full) }, freePrize),
    refundLine: refundPromise({ isFree, isLeaderboard: Boolean(rules.is_leaderboard) }),
    feeWhyLine: isFree ? null : feeWhy(rules.tier),
  };
}

/** A figure that the service left out is not told: as 0 it would promise no fee, or no prize. */
function paidEntryLine(entry: number, { fee_percent, per_entry_net }: PrizeRules, currency: string): string {
  return dotted(
    `Entry ${formatMoneyMinor(entry, currency)}`,
    typeof fee_percent === 'number' && `${formatPercent(fee_percent)} service fee`,
    typeof per_entry_net === 'number' && `each player adds ${formatMoneyMinor(per_entry_net, currency)} to the prize`,
  );
}

function layoutOf(worked: Worked, freePrize: string | null): Layout {
  const { rules, full, currency } = worked;
  if (rules.winner_takes_all) return winnerTakesAll(worked, freePrize);
  const { rows, note } = sharedLayout(worked);
  if (!full) return { rows, note };
  const fullRow = {
    label: `If all ${full.players} seats fill: a ${formatMoneyMinor(full.net_pool, currency)} prize`,
    amounts: `Winner ${firstPrize(full, currency)}`,
  };
  return { rows: [...rows, fullRow], note };
}

function sharedLayout(worked: Worked): Layout {
  if (worked.rules.pay_all_rows?.length) return payEveryone(worked);
  return isLadder(worked.rules) ? ladder(worked) : winnerPercent(worked);
}

function winnerTakesAll({ rising, full, currency }: Worked, freePrize: string | null): Layout {
  if (freePrize) {
    const rows = [{ label: 'The best score takes it all', amounts: freePrize }];
    return { rows, note: 'Paid when at least 2 people play.' };
  }
  const rows = [exampleOf(rising, 2), exampleOf(rising, 3), full]
    .filter((example) => example !== undefined)
    .map((example) => ({
      label: `${example === full ? `If all ${example.players} seats fill` : `${example.players} players`}: the winner takes it all`,
      amounts: firstPrize(example, currency),
    }));
  return { rows, note: null };
}

function payEveryone({ rules, rising, currency }: Worked): Layout {
  return {
    rows: rising.map(({ players, places }) => ({
      label: `${players} players · all paid: ${topPlacesText(places)}`,
      amounts: placeAmounts(places, currency),
    })),
    note: `This game pays everyone who scores: ${payAllSummary(rules.pay_all_rows) ?? ''}; 1st takes ${formatPercent(rules.winner_percent)} from 3 players up, then the rest by rank. ${BELOW_ENTRY}`,
  };
}

function ladder({ rules, rising, currency }: Worked): Layout {
  const summary = dotted('2 players 90 / 10', ladderSummary(rules.ladder));
  return {
    rows: rising.map(({ players, places }) => ({
      label: `${players} players · ${ladderPlacesText({ places: places.length })}: ${topPlacesText(places)}`,
      amounts: placeAmounts(places, currency),
    })),
    note: `Places paid follow the players who scored: ${summary}. More players make the prize bigger; 1st always takes ${formatPercent(rules.winner_percent)} from 3 players up. ${BELOW_ENTRY}`,
  };
}

function winnerPercent({ rules, rising, currency }: Worked): Layout {
  const paid = rules.paid_places ?? 0;
  const note = paid > 1 ? `Top ${paid} are paid. More players make the prize bigger; the shares stay the same.` : null;
  const rowOf = (example: PrizeExample): PrizeRow => {
    const { players, places } = example;
    const amounts = placeAmounts(places, currency);
    return example === rising.at(-1) && players >= 5
      ? { label: `${players} or more players: ${placesText(places)}`, amounts: `With ${players}: ${amounts}` }
      : { label: `${players} players: ${placesText(places)}`, amounts };
  };
  if (rising.some(({ players }) => players >= 4)) return { rows: rising.map(rowOf), note };

  const two = exampleOf(rising, 2);
  const three = exampleOf(rising, 3);
  const winner = rules.winner_percent ?? 0;
  const rows = two ? [rowOf(two)] : [];
  if (three) {
    rows.push({
      label: `3 or more: winner ${formatPercent(winner)}, the rest share ${formatPercent(Math.max(0, 100 - winner))} (higher places get more)`,
      amounts: `With 3: ${placeAmounts(three.places, currency)}`,
    });
  }
  return { rows, note };
}

function exampleOf(examples: readonly PrizeExample[], count: number): PrizeExample | undefined {
  return examples.find(({ players }) => players === count);
}

function firstPrize({ places }: PrizeExample, currency: string): string {
  return formatMoneyMinor(places[0]?.amount, currency);
}
