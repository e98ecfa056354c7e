import type { WalletCurrency } from '../../src/core/money/currencies';
import { Refusal } from '../http/refusal';
import type { Player } from '../seed/players';
import type { Service } from '../service';

/** The player behind an id that one of the service's own records holds. */
export function playerById(service: Service, id: string): Player {
  const player = service.world.players.get(id);
  if (!player) throw new Refusal(404, 'This player was not found.');
  return player;
}

export function playerByEmail(service: Service, email: string): Player | undefined {
  const wanted = email.trim().toLowerCase();
  return [...service.world.players.values()].find((player) => player.user.email === wanted);
}

export function playerByReferralCode(service: Service, code: string): Player | undefined {
  const wanted = code.trim().toUpperCase();
  return [...service.world.players.values()].find((player) => player.referralCode === wanted);
}

/** The player that a seed or a control call names by e-mail address. */
export function namedPlayer(service: Service, email: string): Player {
  const player = playerByEmail(service, email);
  if (!player) throw new Refusal(404, `No player has the address ${email}.`);
  return player;
}

/** The seeded players whom the service plays itself. */
export function rivalsOf(service: Service): Player[] {
  return [...service.world.players.values()].filter((player) => player.isRival);
}

/** The currency of the player's country, in which every player has a wallet from the first day. */
export function homeCurrency(player: Player): Extract<WalletCurrency, 'NGN' | 'GHS'> {
  return player.user.country_code === 'GH' ? 'GHS' : 'NGN';
}
