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
  readonly addSeats: (more: number) => void;
};

export const SEATS = { fewest: 2, usual: 4, most: 10 } as const;

/** Quick join, or a public or private group and its seats. The choice outlives closing the sheet. */
export function useHostingChoice(tournament: Tournament, offer: EntryOffer): HostingChoice {
  const usualSeats = Math.max(SEATS.fewest, tournament.group_users_limit ?? SEATS.usual);
  const maxSeats = Math.max(usualSeats, tournament.host_max_group_size ?? SEATS.most);
  const [chosenMode, setMode] = useState<JoinMode>('matchmake');
  const [chosenSeats, setChosenSeats] = useState({ usualSeats, seats: usualSeats });
  const seatsIn = (chosen: typeof chosenSeats) =>
    chosen.usualSeats === usualSeats ? Math.min(chosen.seats, maxSeats) : usualSeats;

  const mode = effectiveMode(chosenMode, offer);
  return {
    hosting: mode === 'matchmake' ? null : { mode, seats: seatsIn(chosenSeats) },
    maxSeats,
    setMode,
    addSeats: (more) =>
      setChosenSeats((chosen) => ({ usualSeats, seats: Math.max(SEATS.fewest, seatsIn(chosen) + more) })),
  };
}

function effectiveMode(chosen: JoinMode, { hasModeChoice, availability }: EntryOffer): JoinMode {
  // A mode chosen earlier must not open a hosted group while the sheet doesn't show it.
  if (!hasModeChoice) return 'matchmake';
  return availability === 'host' && chosen === 'matchmake' ? 'public' : chosen;
}
