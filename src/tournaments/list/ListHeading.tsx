/*
 * Builds the block above the tournament cards from the list state that the parent hands over. The
 * week's schedule feeds two places, the names of today's games in the group subtitle and the day
 * strip, and one flag governs both so that they come and go together. A chosen day goes to the
 * list's own selectDate, while the code button only reports to the parent. The two shortcuts
 * navigate by themselves.
 */
import { router } from 'expo-router';
import { StyleSheet, View } from 'react-native';

import { PrizeGuideLink } from '@/home/prizes/PrizeGuideLink';
import { AppText } from '@/kit/controls/AppText';
import { Button } from '@/kit/controls/Button';
import { Card } from '@/kit/controls/Card';
import { Gradient } from '@/kit/controls/Gradient';
import { Icon, type IconName } from '@/kit/controls/Icon';
import { Row } from '@/kit/controls/Row';
import { useInPlace } from '@/kit/data/useHold';
import { space } from '@/kit/theme/tokens';
import { HOST_ROUTE } from '@/tournaments/tournamentRoutes';

import { DayStrip } from './DayStrip';
import type { TournamentList } from './useTournamentList';

type Props = { readonly list: TournamentList; readonly onEnterCode: () => void };

/** What scrolls above the cards: the title, the other ways into a game, and the days of the week. */
export function ListHeading({ list, onEnterCode }: Props) {
  const { week, reminded } = list.schedule;
  // A week that is not there yet and a week without days both count as nothing to show. The strip
  // below tests week once more, because this flag does not tell the type checker that week is not
  // null.
  const showsWeek = useInPlace(week !== null && week.days.length > 0);
  return (
    <>
      <View style={styles.titles}>
        <Row justify="space-between" wrap>
          <AppText variant="title" header>
            Tournaments
          </AppText>
          <Button
            label="Enter code"
            accessibilityLabel="Enter an invite code"
            icon="key-outline"
            variant="outline"
            size="small"
            onPress={onEnterCode}
          />
        </Row>
        <AppText size={13} muted>
          {subtitleOf(list, showsWeek)}
        </AppText>
      </View>
      <Row align="stretch" gap={space.md}>
        <Shortcut
          icon="people"
          title="Host a game"
          line="Any game, any entry. Invite friends."
          label="Host a game: any game, any entry, invite friends"
          href={HOST_ROUTE}
          highlighted
        />
        <Shortcut
          icon="flash"
          title="Open games"
          line="Groups filling now and live leaderboards."
          label="Open games: groups filling now and live leaderboards"
          href="/user/tournaments/open-groups"
        />
      </Row>
      <PrizeGuideLink label="How prizes and fees work" />
      {week && showsWeek ? (
        <DayStrip days={week.days} shownDate={list.shownDate} reminded={reminded} onSelect={list.selectDate} />
      ) : null}
    </>
  );
}

/**
 * The leaderboard tab has a fixed line. In group play the names of today's games come first when
 * they are known: games A and B give "Today: A · B. Quick games start at 2 players.", and without
 * names only the second sentence is left.
 */
function subtitleOf({ format, schedule }: TournamentList, showsWeek: boolean): string {
  if (format === 'LEADERBOARD') return 'Join a live window and climb — top players split the pot.';
  // Empty while the strip is hidden, so the subtitle names no games before the strip may show.
  const days = (showsWeek && schedule.week?.days) || [];
  // A week without an entry for today and a today without games both end as an empty list, which
  // drops the prefix.
  const names = days.find(({ is_today }) => is_today)?.games.map(({ name }) => name) ?? [];
  return `${names.length > 0 ? `Today: ${names.join(' · ')}. ` : ''}Quick games start at 2 players.`;
}

type ShortcutProps = {
  readonly icon: IconName;
  readonly title: string;
  readonly line: string;
  readonly label: string;
  readonly href: string;
  /**
   * Switches the tint, the gradient and the ink together, since the ink has to suit the gradient.
   */
  readonly highlighted?: boolean;
};

/**
 * The gradient is the first child and fills the card, so the icon and the texts that follow are
 * drawn on top of it.
 */
function Shortcut({ icon, title, line, label, href, highlighted }: ShortcutProps) {
  // When undefined, the title keeps the default text colour, while the icon and the line fall back
  // to colours of their own.
  const ink = highlighted ? 'onCta' : undefined;
  return (
    <Card
      label={label}
      onPress={() => router.push(href)}
      padding={space.md}
      gap={space.xs}
      tint={highlighted ? 'cta' : 'primary'}
      style={styles.fill}
    >
      {highlighted ? <Gradient colors="ctaOrange" style={StyleSheet.absoluteFill} /> : null}
      <Row gap={6}>
        <Icon name={icon} size={18} color={ink ?? 'accent'} />
        <AppText variant="strong" color={ink} style={styles.fill}>
          {title}
        </AppText>
      </Row>
      <AppText variant="caption" color={ink ?? 'secondary'}>
        {line}
      </AppText>
    </Card>
  );
}

/**
 * The style fill serves twice: it gives both shortcuts an equal share of the row, and it gives a
 * title the space beside its icon.
 */
const styles = StyleSheet.create({ titles: { gap: space.xs }, fill: { flex: 1 } });
