import * as v from 'valibot';

import { type Tournament, tournament } from './tournamentTypes';

/** For tests: a ₦500 Bronze quick game on which 2048 and Sudoku run today and Water Sort can be hosted. */
export function aTournament(fields: Partial<Tournament> = {}): Tournament {
  return v.parse(tournament, {
    _id: 'quick',
    name: 'Quick game',
    tier: 'BRONZE',
    scope: 'LOCAL',
    currency: 'NGN',
    entry_price: 50_000,
    group_users_limit: 4,
    allow_bonus_entry: 'Yes',
    available_games: [
      { id: 'sort', name: 'Water Sort' },
      { id: 'tiles', name: '2048' },
      { id: 'sudoku', name: 'Sudoku' },
    ],
    schedule: { role: 'quick', today_game_ids: ['sudoku', 'tiles'] },
    ...fields,
  });
}

/** For tests: a $1 pot with a $30 prize. */
export function aGlobalPot(fields: Partial<Tournament> = {}): Tournament {
  return aTournament({
    scope: 'GLOBAL',
    currency: 'USD',
    entry_price: 100,
    win_price: 3000,
    global_prices: {
      NGN: { entry_minor: 150_000, rate_ppm: 1_500_000_000 },
      GHS: { entry_minor: 1250, rate_ppm: 12_500_000 },
    },
    ...fields,
  });
}
