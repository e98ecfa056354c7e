/*
 * Lists the terms of a tournament as rows of icon, label and value. Values that may be missing are
 * passed on as they are, and the row puts `NO_VALUE` in their place, so the card has the same five
 * rows for each tournament.
 */
import { StyleSheet } from 'react-native';

import { AppText } from '@/kit/controls/AppText';
import { Card } from '@/kit/controls/Card';
import type { IconName } from '@/kit/controls/Icon';
import { IconBadge } from '@/kit/controls/IconBadge';
import { Row } from '@/kit/controls/Row';
import { space } from '@/kit/theme/tokens';
import type { Tournament } from '@/tournaments/tournamentTypes';

import { durationText, NO_VALUE } from './detailTexts';

type RuleProps = { readonly icon: IconName; readonly label: string; readonly value?: string | number | null };

export function RulesCard({ tournament }: { readonly tournament: Tournament }) {
  // `TOP_THREE` would become "top three" here, and the capitalize style of the value then shows
  // "Top Three". Without a curve this stays undefined.
  const split = tournament.payout_curve?.replaceAll('_', ' ').toLowerCase();
  return (
    <Card gap={space.md}>
      <AppText variant="heading" header>
        How it works
      </AppText>
      <RuleRow
        icon="time-outline"
        label="Round duration"
        value={durationText(tournament.competition_duration_seconds)}
      />
      <RuleRow icon="repeat" label="Attempts per player" value={tournament.attempts_per_user} />
      <RuleRow icon="hourglass-outline" label="Filling window" value={durationText(tournament.fill_timeout_seconds)} />
      <RuleRow icon="people-outline" label="Min. players to start" value={tournament.minimum_floor_to_start} />
      <RuleRow icon="trophy-outline" label="Payout split" value={split} />
    </Card>
  );
}

/**
 * `??` replaces null and undefined but not zero, so a minimum of 0 players reads 0.
 */
function RuleRow({ icon, label, value }: RuleProps) {
  return (
    <Row accessible gap={space.md}>
      <IconBadge icon={icon} size={32} />
      <AppText muted style={styles.label}>
        {label}
      </AppText>
      <AppText weight="semiBold" numberOfLines={1} style={styles.value}>
        {value ?? NO_VALUE}
      </AppText>
    </Row>
  );
}

/**
 * The value may shrink and is cut to one line, so a long payout split can't push the row wider.
 */
const styles = StyleSheet.create({ label: { flexGrow: 1 }, value: { flexShrink: 1, textTransform: 'capitalize' } });
