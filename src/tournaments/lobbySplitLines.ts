import { formatMoneyMinor } from '@/core/money/formatMoney';
import { counted } from '@/core/text/counted';
import { ordinal } from '@/core/text/ordinal';

import { feeWhy, formatPercent, percentFigure } from './feeTexts';
import type { YourPrizeLine } from './groupTypes';
import { isLadder } from './prizeTexts';
import type { PrizePlace, PrizeRules } from './prizeTypes';

export type LobbySplitInput = {
  readonly breakdown: readonly PrizePlace[];
  readonly netPool: number;
  readonly currency: string;
  readonly rules?: PrizeRules | null;
  readonly yourLine?: YourPrizeLine | null;
  readonly ended?: boolean;
  readonly settled?: boolean;
};

/** One step from the entries paid in to the prize pool. */
type WorkingRow = { readonly label: string; readonly value: string; readonly strong?: true };

/** A group's live or final prize split in words. */
export function lobbySplitLines(input: LobbySplitInput) {
  const { breakdown, netPool, currency, rules, yourLine, settled } = input;
  const money = (amount: number) => formatMoneyMinor(amount, currency);
  const players = rules?.entries_in || breakdown.length;
  const gross = rules?.gross_pool ?? 0;
  const fee = formatPercent(rules?.fee_percent);
  const takesFee = gross > 0 && (rules?.fee_percent ?? 0) > 0;

  const workingRows: WorkingRow[] = takesFee
    ? [
        { label: 'Entries paid in', value: money(gross) },
        // The difference of the two pools, so that the rows add up however the service rounded.
        { label: `Platform fee ${fee}`, value: `−${money(Math.max(0, gross - netPool))}` },
      ]
    : [];
  if (netPool > 0) workingRows.push({ label: 'Prize pool', value: money(netPool), strong: true });

  const pool = `${takesFee ? `${money(gross)} in entries − ${fee} fee = ` : ''}${money(netPool)} prize.`;
  return {
    title: settled ? 'Final split' : `Prize split · ${counted(players, 'player')}`,
    ratio: breakdown.map(({ percent }) => percentFigure(percent)).join(breakdown.length === 2 ? ' : ' : ' · '),
    yourLine: yourLine ? standingText(yourLine, currency) : null,
    footer: `${pool} ${stateSentence(input)}${isLadder(rules) ? ' Places paid follow the players who scored.' : ''}`,
    workingRows,
    placesLine: placesLine(breakdown.length, rules),
    feeWhyLine: feeWhy(rules?.tier),
  };
}

function standingText({ kind, rank, amount }: YourPrizeLine, currency: string): string {
  const prize = formatMoneyMinor(amount, currency);
  if (kind === 'finish_first') return `Finish 1st: ${prize}`;
  return `You're ${ordinal(rank)} now: ${amount > 0 ? prize : 'outside the paid places'}`;
}

function stateSentence({ settled, ended, rules }: LobbySplitInput): string {
  if (settled) {
    return 'Shares of the prize pool. Players with exactly the same score share the places they tie for equally. What each player was paid is in the results.';
  }
  if (ended) return 'Final once the results are settled.';
  return `Changes as players join; final when ${rules?.is_leaderboard ? 'it closes' : 'the game ends'}.`;
}

function placesLine(places: number, rules: PrizeRules | null | undefined): string | null {
  if (places === 0) return null;
  if (places === 1) return 'The winner takes it all';
  const paysEveryone = rules && !isLadder(rules) && !rules.paid_places && !rules.winner_takes_all;
  return paysEveryone ? 'Everyone who scores is paid' : `Top ${places} are paid`;
}
