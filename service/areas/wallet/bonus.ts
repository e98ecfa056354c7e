/*
 * Explains bonuses to the app, works out when a wallet's bonus ends and takes it back once that
 * date has passed. No expiry date is stored: it is derived from the ledger's rows each time, so a
 * new credit moves it at once.
 */
import type { FastifyInstance } from 'fastify';

import type { WalletCurrency } from '../../../src/core/money/currencies';
import { DAY_MS } from '../../../src/core/time/durations';
import { BONUS_INFO_DEFAULT, type BonusInfo } from '../../../src/wallet/bonus/bonusInfo';
import { balanceOf, currenciesUsedBy, post, rowsOf } from '../../core/ledger';
import { scheduleIn } from '../../core/timeline';
import type { Service } from '../../service';

const LIFE_DAYS = { referral: 60, other: 30 } as const;

export function bonusRoutes(api: FastifyInstance): void {
  api.get('/v1/app/content/bonus-how-it-works', async (): Promise<{ body: BonusInfo }> => ({
    body: BONUS_INFO_DEFAULT,
  }));
}

/** A wallet's bonus has one date: that of its longest-lived credit. Null when it holds no bonus. */
export function bonusExpiry(service: Service, playerId: string, currency: WalletCurrency): number | null {
  const account = `bonus:${playerId}` as const;
  // Must come before the maximum, which would be -Infinity for a wallet that never had a credit.
  if (balanceOf(service, account, currency) === 0) return null;
  // A credit of 1 March lasts until 31 March, or until 30 April if it was for a referral. The
  // later date then holds for the whole balance.
  const ends = rowsOf(service, playerId)
    .filter(({ steps }) =>
      steps.some(({ moves }) => moves.some((move) => move.to === account && move.currency === currency)),
    )
    .map((row) => row.createdAt + LIFE_DAYS[row.type === 'REFERRAL_BONUS' ? 'referral' : 'other'] * DAY_MS);
  return Math.max(...ends);
}

export function expireBonusesDaily(service: Service): void {
  scheduleIn(service, DAY_MS, () => {
    for (const { user, isRival } of service.world.players.values()) {
      if (!isRival) for (const currency of currenciesUsedBy(service, user.id)) expireIfDue(service, user.id, currency);
    }
    // Schedules the next run a day later, which keeps the chain going.
    expireBonusesDaily(service);
  });
}

function expireIfDue(service: Service, playerId: string, currency: WalletCurrency): void {
  // No date counts as infinitely far away, so an empty wallet is skipped.
  if (service.clock.now() < (bonusExpiry(service, playerId, currency) ?? Infinity)) return;
  const amount = balanceOf(service, `bonus:${playerId}`, currency);
  post(service, { playerId, type: 'BONUS_DEBIT', currency, amount, description: 'Bonus expired' }, [
    { from: `bonus:${playerId}`, to: 'house', currency, amount },
  ]);
}
