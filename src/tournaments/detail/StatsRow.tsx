/*
 * Shows the entry, the prize pool and the number of seats side by side, with the entry and prize
 * texts worked out from the entry as a whole.
 */
import { Row } from '@/kit/controls/Row';
import { isLeaderboard } from '@/tournaments/gameAvailability';
import type { Entry } from '@/tournaments/join/useJoinFlow';
import { StatCard } from '@/tournaments/StatCard';

import { entryStat, NO_VALUE, prizeStat } from './detailTexts';

export function StatsRow({ entry }: { readonly entry: Entry }) {
  // A limit of 0 counts as no limit, just like a missing one.
  const seats = entry.tournament.group_users_limit;
  return (
    <Row align="stretch">
      <StatCard label="Entry" value={entryStat(entry)} />
      <StatCard label="Prize pool" value={prizeStat(entry)} color="ctaText" />
      <StatCard
        label="Players"
        value={seats ? `Up to ${seats}` : isLeaderboard(entry.tournament) ? 'Open' : NO_VALUE}
      />
    </Row>
  );
}
