import { StyleSheet } from 'react-native';

import { AppText } from '@/kit/controls/AppText';
import { Card } from '@/kit/controls/Card';
import { Row } from '@/kit/controls/Row';
import type { Paint } from '@/kit/theme/paint';
import { space } from '@/kit/theme/tokens';
import type { GroupSnapshot } from '@/tournaments/groupTypes';

import { prizeStat, seatLimit } from './lobbyRules';

export function LobbyStats({ snapshot }: { readonly snapshot: GroupSnapshot }) {
  const { group, tournament, your_membership: membership } = snapshot;
  const attempts = membership ? `${membership.attempts_used}/${tournament?.attempts_per_user ?? '—'}` : '—';
  return (
    <Row align="stretch">
      <Stat label="Members" value={`${group.member_count}/${seatLimit(snapshot) || '—'}`} />
      <Stat {...prizeStat(snapshot)} color="ctaText" />
      <Stat label="Attempts" value={attempts} />
    </Row>
  );
}

function Stat({ label, value, color }: { readonly label: string; readonly value: string; readonly color?: Paint }) {
  return (
    <Card padding={space.sm} gap={space.xs} style={styles.card}>
      <AppText variant="overline" muted numberOfLines={1}>
        {label}
      </AppText>
      <AppText variant="heading" size={16} color={color} tabular numberOfLines={1} adjustsFontSizeToFit>
        {value}
      </AppText>
    </Card>
  );
}

const styles = StyleSheet.create({ card: { flex: 1, alignItems: 'center', justifyContent: 'center', minHeight: 68 } });
