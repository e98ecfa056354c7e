import { StyleSheet } from 'react-native';

import { AppText } from '@/kit/controls/AppText';
import { Card } from '@/kit/controls/Card';
import { Row } from '@/kit/controls/Row';
import type { Paint } from '@/kit/theme/paint';
import { space } from '@/kit/theme/tokens';
import { isLeaderboard } from '@/tournaments/gameAvailability';
import type { Entry } from '@/tournaments/join/useJoinFlow';

import { entryStat, NO_VALUE, prizeStat } from './detailTexts';

export const STAT_HEIGHT = 68;

export function StatsRow({ entry }: { readonly entry: Entry }) {
  const seats = entry.tournament.group_users_limit;
  return (
    <Row align="stretch">
      <Stat label="Entry" value={entryStat(entry)} />
      <Stat label="Prize pool" value={prizeStat(entry)} color="ctaText" />
      <Stat label="Players" value={seats ? `Up to ${seats}` : isLeaderboard(entry.tournament) ? 'Open' : NO_VALUE} />
    </Row>
  );
}

function Stat({ label, value, color }: { readonly label: string; readonly value: string; readonly color?: Paint }) {
  return (
    <Card padding={space.md} gap={space.xs} style={styles.stat}>
      <AppText variant="caption" muted>
        {label}
      </AppText>
      <AppText variant="strong" weight="bold" color={color} tabular>
        {value}
      </AppText>
    </Card>
  );
}

const styles = StyleSheet.create({ stat: { flex: 1, minHeight: STAT_HEIGHT } });
