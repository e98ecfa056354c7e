import { Row } from '@/kit/controls/Row';
import type { GroupSnapshot } from '@/tournaments/groupTypes';
import { StatCard } from '@/tournaments/StatCard';

import { prizeStat, seatLimit } from './lobbyRules';

export function LobbyStats({ snapshot }: { readonly snapshot: GroupSnapshot }) {
  const { group, tournament, your_membership: membership } = snapshot;
  const attempts = membership ? `${membership.attempts_used}/${tournament?.attempts_per_user ?? '—'}` : '—';
  return (
    <Row align="stretch">
      <StatCard label="Members" value={`${group.member_count}/${seatLimit(snapshot) || '—'}`} />
      <StatCard {...prizeStat(snapshot)} color="ctaText" />
      <StatCard label="Attempts" value={attempts} />
    </Row>
  );
}
