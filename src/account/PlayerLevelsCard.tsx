/*
 * Turns the loaded list of levels into a wrapping row of chips, with a caption that explains what
 * levels are for. The load state goes to the hold hook, and the list's length decides whether the
 * section is drawn. The chips get their text from the service's own words, while the icon and the
 * colours depend on the level code.
 */
import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import type { ComponentProps } from 'react';
import { StyleSheet, View } from 'react-native';

import { AppText } from '@/kit/controls/AppText';
import { Card } from '@/kit/controls/Card';
import { Row } from '@/kit/controls/Row';
import { useHold, useInPlace } from '@/kit/data/useHold';
import type { Load } from '@/kit/data/useLoad';
import { radius, space } from '@/kit/theme/tokens';
import { useAppTheme } from '@/kit/theme/useAppTheme';

import type { PlayerLevel } from './accountExtrasTypes';

/**
 * The level arrives as plain text, so the value type includes undefined and the chip has to handle
 * a code that is not listed here.
 */
const LEVEL_ICONS: Readonly<Record<string, ComponentProps<typeof MaterialCommunityIcons>['name'] | undefined>> = {
  ROOKIE: 'sprout',
  REGULAR: 'star-outline',
  PRO: 'trophy-award',
};

type Props = { readonly load: Load<{ readonly levels: readonly PlayerLevel[] }> };

/** The player's level in each game. Draws nothing until there is one. */
export function PlayerLevelsCard({ load: { status, data } }: Props) {
  // Both hooks run before the early return, which keeps their order the same on every render.
  useHold(status === 'loading', 'optional');
  // Missing data and an empty list are treated alike: there is nothing to draw.
  const levels = data?.levels ?? [];
  if (!useInPlace(levels.length > 0)) return null;
  return (
    <View style={styles.section}>
      <AppText variant="overline" muted header>
        Your levels
      </AppText>
      <Card gap={space.md}>
        <Row wrap>
          {levels.map((level) => (
            <LevelChip key={level.game_id} {...level} />
          ))}
        </Row>
        <AppText variant="caption" muted>
          Levels follow your results in each game. The ₦100 and ₦200 starter games are for Rookies and Regulars; every
          other game is open to everyone.
        </AppText>
      </Card>
    </View>
  );
}

/**
 * The row is one stop for a screen reader, and the icon is hidden from it because the text already
 * names the level and the game.
 */
function LevelChip({ level, label, game_name }: PlayerLevel) {
  const { colors } = useAppTheme();
  // An unlisted code gives undefined, and the chip then shows its text without an icon.
  const icon = LEVEL_ICONS[level];
  const isPro = level === 'PRO';
  return (
    <Row
      accessible
      gap={space.xs}
      style={[styles.chip, { borderColor: isPro ? colors.successText : colors.cardBorder }]}
    >
      {icon ? (
        <MaterialCommunityIcons
          aria-hidden
          name={icon}
          size={14}
          color={isPro ? colors.successText : colors.mutedText}
        />
      ) : null}
      <AppText variant="caption" weight="medium">{`${label} at ${game_name}`}</AppText>
    </Row>
  );
}

const styles = StyleSheet.create({
  section: { gap: space.sm },
  chip: { paddingHorizontal: 10, paddingVertical: 6, borderRadius: radius.round, borderWidth: 1 },
});
