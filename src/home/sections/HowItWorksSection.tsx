/*
 * Shows a card that explains the game in steps, which the player can fold away, above a link to
 * the prize guide and a row of chips to help pages. Whether the steps are open depends on two
 * things: the player's own choice in this component, and until there is one, whether the store
 * holds any live or past games. The links stay visible in both states.
 */
import { router } from 'expo-router';
import { useState } from 'react';
import { StyleSheet } from 'react-native';

import { selectHomeMyGroups, selectHomeMyPastGames } from '@/home/homeSlice';
import { HowItWorksSteps } from '@/home/HowItWorksSteps';
import { PRIZE_GUIDE_ROUTE } from '@/home/prizes/PrizeGuideLink';
import { AppText } from '@/kit/controls/AppText';
import { Card, Divider } from '@/kit/controls/Card';
import { Chip } from '@/kit/controls/Chip';
import { Icon } from '@/kit/controls/Icon';
import { ListRow } from '@/kit/controls/ListRow';
import { Row } from '@/kit/controls/Row';
import { Touchable } from '@/kit/controls/Touchable';
import { space } from '@/kit/theme/tokens';
import { useAppSelector } from '@/store/hooks';
import { SCHEDULE_ROUTE } from '@/tournaments/tournamentRoutes';

import { SectionFrame } from './SectionFrame';

/**
 * Both texts are used twice, on the row and joined in its label for screen readers.
 */
const PRIZES = { title: 'How prizes and fees work', line: 'How the pot is split and the platform fee on each entry.' };

/**
 * The route serves as the key of its chip, so no two entries may share one. What remains of an
 * entry is spread onto the chip as its props.
 */
const LINKS = [
  { label: 'This week', icon: 'calendar-outline', route: SCHEDULE_ROUTE },
  { label: 'FAQs', icon: 'help-circle-outline', route: '/user/faqs' },
  { label: 'How to play', icon: 'game-controller-outline', route: '/user/games/how-to-play' },
  { label: 'Support', icon: 'headset-outline', route: '/user/support' },
  { label: 'About', icon: 'information-circle-outline', route: '/user/account/about' },
] as const;

/** Open for a player who has never played. */
export function HowItWorksSection() {
  // The selector returns a boolean, so a change in the lists redraws the card only when the answer
  // flips. Two empty lists count as a newcomer, whatever the reason they are empty.
  const isNewcomer = useAppSelector(
    (state) => selectHomeMyGroups(state).length + selectHomeMyPastGames(state).length === 0,
  );
  // Null means that the player hasn't pressed yet. The choice lives as long as the component is
  // mounted.
  const [choice, setChoice] = useState<boolean | null>(null);

  // A choice of false must win over a newcomer's true, which is why this is ?? and not ||: with ||
  // the steps could never be hidden for a newcomer. Before the first press, the card follows the
  // lists as they change.
  const isExpanded = choice ?? isNewcomer;
  const action = isExpanded ? 'Hide steps' : 'Show steps';
  return (
    <SectionFrame>
      <Card gap={space.md}>
        <Touchable
          label={`How it works, ${action}`}
          aria-expanded={isExpanded}
          onPress={() => setChoice(!isExpanded)}
          style={styles.head}
        >
          <Icon name="bulb-outline" color="ctaText" />
          <AppText variant="heading" style={styles.title}>
            How it works
          </AppText>
          <AppText variant="label" color="accent">
            {action}
          </AppText>
          <Icon name={isExpanded ? 'chevron-up' : 'chevron-down'} size={16} color="accent" />
        </Touchable>
        {isExpanded ? <HowItWorksSteps /> : null}
        <ListRow
          role="link"
          label={`${PRIZES.title}. ${PRIZES.line}`}
          onPress={() => router.push(PRIZE_GUIDE_ROUTE)}
          icon="cash-outline"
          iconColor="cta"
          title={<AppText weight="semiBold">{PRIZES.title}</AppText>}
          subtitle={PRIZES.line}
          style={styles.prizes}
        />
        <Divider />
        <Row wrap>
          {LINKS.map(({ route, ...pill }) => (
            <Chip key={route} {...pill} role="link" onPress={() => router.push(route)} style={styles.pill} />
          ))}
        </Row>
      </Card>
    </SectionFrame>
  );
}

const styles = StyleSheet.create({
  head: { flexDirection: 'row', alignItems: 'center', gap: space.xs },
  title: { flex: 1, marginLeft: space.xs },
  pill: { gap: space.xs, paddingHorizontal: 10 },
  prizes: { padding: 0 },
});
