/*
 * Draws a vertical list of steps, each with a round badge on the left and its texts on the right,
 * and a line leading from one badge to the next. The order of the array is the order on screen and
 * also gives the numbers when `numbered` is set. The component keeps no state and takes only its
 * colours from the theme.
 */
import { StyleSheet, View } from 'react-native';

import { AppText } from '@/kit/controls/AppText';
import { Gradient } from '@/kit/controls/Gradient';
import { Icon, type IconName } from '@/kit/controls/Icon';
import { Row } from '@/kit/controls/Row';
import { space } from '@/kit/theme/tokens';
import { useAppTheme } from '@/kit/theme/useAppTheme';

/**
 * `title` is also the React key, so two steps of one list must not share it.
 */
export type Step = { readonly title: string; readonly description: string; readonly icon: IconName };

type Props = {
  readonly steps?: readonly Step[];
  /** Shows each step's number in place of its icon. */
  readonly numbered?: boolean;
};

/**
 * Hours and numbers of games are plain text here, not derived from any setting, so a change to the
 * programme has to be made in these sentences too.
 */
const HOW_IT_WORKS_STEPS: readonly Step[] = [
  {
    title: 'Each day has its own games',
    description:
      'The week is published ahead: 3 games a day, 4 on Saturday. Everyone plays the same games, so you meet other players.',
    icon: 'calendar-outline',
  },
  {
    title: 'Quick games start at 2 players',
    description:
      'Pick a price. The game starts as soon as one more player joins, and the best scores share the pot, with 1st taking the biggest share.',
    icon: 'flash-outline',
  },
  {
    title: 'The daily pot',
    description:
      'One big pot on one of the day’s games. Your best score counts, and the top places share it when it closes at 10:00 pm (9:00 pm in Ghana).',
    icon: 'trophy-outline',
  },
  {
    title: 'Nobody else joined? You get it all back',
    description: 'Your entry comes back to your wallet in full, automatically.',
    icon: 'refresh-circle-outline',
  },
  {
    title: 'Set your own price',
    description:
      'Host your own game on any game, any day, at the price you choose, and invite your friends with a code.',
    icon: 'people-outline',
  },
];

/**
 * Width and height of the badge; half of it, 16, is the corner radius that makes it a circle.
 */
const BADGE = 32;

/** Steps in order, joined by a line. By default they are the rules of the daily programme. */
export function HowItWorksSteps({ steps = HOW_IT_WORKS_STEPS, numbered }: Props) {
  // The last step gets neither a line nor space below: of five steps, index 4 fails `index < 4`. A
  // single step therefore has no line at all, and an empty list leaves an empty view.
  const { colors } = useAppTheme();
  return (
    <View>
      {steps.map(({ title, description, icon }, index) => (
        <Row key={title} align="stretch" gap={space.md}>
          <View style={styles.rail}>
            <Gradient colors="primaryHero" style={styles.badge}>
              {numbered ? (
                <AppText weight="bold" color="onPrimary">
                  {index + 1}
                </AppText>
              ) : (
                <Icon name={icon} size={16} color="onPrimary" />
              )}
            </Gradient>
            {index < steps.length - 1 ? (
              <View style={[styles.line, { backgroundColor: colors.primarySurfaceBorder }]} />
            ) : null}
          </View>
          <View style={[styles.texts, index < steps.length - 1 && styles.spaced]}>
            <AppText weight="semiBold">{title}</AppText>
            <AppText size={13} muted>
              {description}
            </AppText>
          </View>
        </Row>
      ))}
    </View>
  );
}

/**
 * The row stretches the rail to the height of the texts, and `line` takes what the badge leaves of
 * it. The gap between steps is padding inside `texts`, not space between rows, so the line runs
 * through it; with a gap outside the row it would stop short of the next badge.
 */
const styles = StyleSheet.create({
  rail: { alignItems: 'center' },
  badge: { width: BADGE, height: BADGE, borderRadius: BADGE / 2, alignItems: 'center', justifyContent: 'center' },
  line: { flex: 1, width: 2, marginVertical: space.xs, borderRadius: 1 },
  texts: { flex: 1, gap: 2, paddingTop: 6 },
  spaced: { paddingBottom: space.md },
});
