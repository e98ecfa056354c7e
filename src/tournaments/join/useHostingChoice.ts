import { useState } from 'react';

import type { Tournament } from '@/tournaments/tournamentTypes';

import type { EntryOffer } from './entryOffer';
import type { Hosting } from './joinRequest';

export type JoinMode = 'matchmake' | Hosting['mode'];

export type HostingChoice = {
  /** Null for a quick join. */
  readonly hosting: Hosting | null;
  readonly maxSeats: number;
  readonly setMode: (mode: JoinMode) => void;
  readonly setSeats: (seats: number) => void;
};

export const SEATS = { fewest: 2, usual: 4, most: 10 } as const;

/** Quick join, or a public or private group and its seats. The choice outlives closing the sheet. */
export function useHostingChoice(tournament: Tournament, offer: EntryOffer): HostingChoice {
  const usualSeats = Math.max(SEATS.fewest, tournament.group_users_limit ?? SEATS.usual);
  const maxSeats = Math.max(usualSeats, tournament.host_max_group_size ?? SEATS.most);
  const [chosenMode, setMode] = useState<JoinMode>('matchmake');
  const [chosenSeats, setChosenSeats] = useState({ usualSeats, seats: usualSeats });

  const mode = effectiveMode(chosenMode, offer);
  const seats = chosenSeats.usualSeats === usualSeats ? Math.min(chosenSeats.seats, maxSeats) : usualSeats;
  return {
    hosting: mode === 'matchmake' ? null : { mode, seats },
    maxSeats,
    setMode,
    setSeats: (count) => setChosenSeats({ usualSeats, seats: Math.max(SEATS.fewest, count) }),
  };
}

function effectiveMode(chosen: JoinMode, { hasModeChoice, availability }: EntryOffer): JoinMode {
  // A mode chosen earlier must not open a hosted group while the sheet doesn't show it.
  if (!hasModeChoice) return 'matchmake';
  return availability === 'host' && chosen === 'matchmake' ? 'public' : chosen;
}
