import type { Service } from '../../service';
import type { Game } from './games';
import { groupsOf, memberOf } from './groups';

export type Level = 'ROOKIE' | 'REGULAR' | 'PRO';

/** A Pro has finished this many games and won at least this share of them. */
const LEVELS = { regularFromGames: 5, proFromGames: 10, proWinShare: 0.5 } as const;

/** A player's level in one game. It changes only when a group settles. */
export function levelOf(service: Service, playerId: string, game: Game): Level {
  const ranks = groupsOf(service, playerId)
    .filter((group) => group.game === game)
    .flatMap((group) => memberOf(group, playerId)?.result?.rank ?? []);
  if (ranks.length < LEVELS.regularFromGames) return 'ROOKIE';
  const wins = ranks.filter((rank) => rank === 1).length;
  return ranks.length >= LEVELS.proFromGames && wins >= ranks.length * LEVELS.proWinShare ? 'PRO' : 'REGULAR';
}
