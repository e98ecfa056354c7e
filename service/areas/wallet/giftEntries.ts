import type { WalletCurrency } from '../../../src/core/money/currencies';
import type { Account } from '../../core/ledger';
import { Refusal } from '../../http/refusal';
import type { Service } from '../../service';

/** A tournament entry that a gift pays. `price` is in minor units of `currency`. */
export type GiftEntry = {
  readonly giftId: string;
  readonly playerId: string;
  readonly tournamentId: string;
  readonly groupId: string;
  readonly pool: Account;
  readonly currency: WalletCurrency;
  readonly price: number;
};

/** Moves the price from the gift into the pool, or refuses before anything has moved. */
export function payEntryWithGift(_service: Service, _entry: GiftEntry): void {
  throw new Refusal(404, 'This gift was not found.');
}

/** The group was cancelled: takes the price back out of the pool and makes the gift usable again. */
export function returnEntryToGift(_service: Service, entry: GiftEntry): void {
  throw new Error(`The gift ${entry.giftId} never paid an entry.`);
}
