/*
 * Draws one tournament as a pressable card: a cover with badges, the name and description, a
 * schedule line, and a row of three figures. The wording of price, pool, rake and schedule comes
 * from cardTexts, so what is decided here is mostly which parts appear and in which colour. Wallet
 * currencies and the rake configuration come from the list, which lets all its cards share them.
 * Pressing the card opens the tournament by its id.
 */
import { StyleSheet, View } from 'react-native';

import type { MonetizationConfig } from '@/core/money/monetization';
import { AppText } from '@/kit/controls/AppText';
import { Card, Divider } from '@/kit/controls/Card';
import { Icon } from '@/kit/controls/Icon';
import { Pill } from '@/kit/controls/Pill';
import { Row } from '@/kit/controls/Row';
import type { Paint } from '@/kit/theme/paint';
import { space } from '@/kit/theme/tokens';
import { useAppLayout } from '@/kit/theme/useAppLayout';
import { CoverImage } from '@/tournaments/CoverImage';
import { bonusBadge } from '@/tournaments/entryRules';
import { isLeaderboard } from '@/tournaments/gameAvailability';
import { TierBadge } from '@/tournaments/tags/TierBadge';
import { openTournament } from '@/tournaments/tournamentRoutes';
import type { Tournament } from '@/tournaments/tournamentTypes';

import { entryValue, isDailyPot, prizePoolValue, rakeLine, scheduleTag } from './cardTexts';

type Props = {
  readonly tournament: Tournament;
  /** Picks the gradient of a card without a cover. */
  readonly position: number;
  /**
   * Passed on in order of preference, as the first currency that can pay decides the price shown.
   */
  readonly priceCurrencies: readonly (string | null | undefined)[];
  /**
   * While this is missing, the prize pool simply has no rake note.
   */
  readonly config: MonetizationConfig | null | undefined;
};

const COVER_HEIGHT = { phone: 148, wide: 200 } as const;
/**
 * Taken in turn by position: with four entries, position 5 gives index 1, "lobbySettled". A
 * position must be a whole number from 0 up, because a negative remainder would find no gradient.
 */
const PLACEHOLDERS = ['lobbyFilling', 'lobbySettled', 'walletCard', 'ctaOrange'] as const;

export function TournamentCard({ tournament, position, priceCurrencies, config }: Props) {
  const { name, description, tier, scope, country_code, group_users_limit } = tournament;
  const { isWide } = useAppLayout();
  // Any other scope shows the country code, or "Local" when the code is missing or empty.
  const isGlobal = scope === 'GLOBAL';
  // Also true for a pot that is not open today, so the badge stays while the schedule line says
  // that it is closed.
  const isPot = isDailyPot(tournament);
  // Null leaves the line out, as for a tournament without a schedule.
  const tag = scheduleTag(tournament);
  // Its text becomes the note under the entry price, highlighted only when accepts is set. Without
  // a badge there is no note.
  const bonus = bonusBadge(tournament);
  // A leaderboard counts as open even if it carries a limit. For other tournaments a missing or
  // zero limit means open, so a group limited to 8 says "Up to 8" and one with 0 says "Open".
  const isOpen = isLeaderboard(tournament) || !group_users_limit;

  return (
    <Card padding={0} gap={0} onPress={() => openTournament(tournament._id)} style={styles.card}>
      <CoverImage
        uri={tournament.cover_image_url}
        height={isWide ? COVER_HEIGHT.wide : COVER_HEIGHT.phone}
        gradient={PLACEHOLDERS[position % PLACEHOLDERS.length]}
      >
        <Row gap={6}>
          {tier ? <TierBadge tier={tier} /> : null}
          {isPot ? <Pill label="★ DAILY POT" variant="solid" color="orange" textColor="onCta" /> : null}
          <Pill
            label={isGlobal ? 'Global' : country_code || 'Local'}
            icon={isGlobal ? 'globe-outline' : 'location-outline'}
            variant="solid"
            color="overlayDark"
          />
        </Row>
      </CoverImage>
      <View style={styles.body}>
        <Row>
          <AppText variant="heading" numberOfLines={1} style={styles.fill}>
            {name}
          </AppText>
          <Icon name="chevron-forward" size={18} color="mutedText" />
        </Row>
        {description ? (
          <AppText size={13} muted numberOfLines={1}>
            {description}
          </AppText>
        ) : null}
        {tag ? (
          <AppText variant="caption" weight="semiBold" color={isPot ? 'ctaText' : 'mutedText'}>
            {tag}
          </AppText>
        ) : null}
      </View>
      <Divider />
      <Row gap={0} align="flex-start" style={styles.stats}>
        <Stat
          label="Entry"
          value={entryValue(tournament, priceCurrencies)}
          note={bonus?.text}
          noteColor={bonus?.accepts ? 'ctaText' : undefined}
        />
        <Divider vertical />
        <Stat
          label="Prize pool"
          value={prizePoolValue(tournament)}
          color="ctaText"
          note={rakeLine(tournament, config)}
        />
        <Divider vertical />
        <Stat label="Players" value={isOpen ? 'Open' : `Up to ${group_users_limit}`} />
      </Row>
    </Card>
  );
}

type StatProps = {
  readonly label: string;
  readonly value: string;
  readonly color?: Paint;
  readonly note?: string | null;
  readonly noteColor?: Paint;
};

/**
 * One column of the figures row. Columns share the width equally whatever the length of their
 * texts, and a null or empty note takes up no space.
 */
function Stat({ label, value, color, note, noteColor }: StatProps) {
  return (
    <View style={styles.stat}>
      <AppText variant="overline" muted>
        {label}
      </AppText>
      <AppText weight="bold" color={color} tabular center>
        {value}
      </AppText>
      {note ? (
        <AppText size={11} muted color={noteColor} center>
          {note}
        </AppText>
      ) : null}
    </View>
  );
}

/**
 * Card and body both grow, so when a card is stretched to match a taller neighbour the extra
 * height goes to the body and the figures stay at the bottom edge.
 */
const styles = StyleSheet.create({
  card: { flexGrow: 1 },
  body: { flexGrow: 1, gap: space.xs, paddingHorizontal: space.lg, paddingVertical: space.md },
  fill: { flex: 1 },
  stats: { paddingVertical: space.md },
  stat: { flex: 1, alignItems: 'center', gap: 2, paddingHorizontal: space.xs },
});
