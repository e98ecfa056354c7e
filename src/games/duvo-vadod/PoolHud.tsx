/*
 * Feeds the shared arcade bar with the figures of the pool game. A selector reduces the game's
 * state to four numbers, and the component renders them as chips and as the objective, next to
 * whatever the room itself supplies for the bar. The place of the chips is reported upwards, and
 * the lift that the parent passes down is handed to the bar.
 */
import Ionicons from '@expo/vector-icons/Ionicons';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { shallowEqual } from 'react-redux';

import { clamp } from '@/games/seeded/clamp';
import { appFonts } from '@/kit/theme/appFonts';
import { useAppTheme } from '@/kit/theme/useAppTheme';
import { useBoard } from '@/play/attempt/useGameRoom';
import { ArcadeHUD } from '@/play/kit/ArcadeHUD';
import { GameText } from '@/play/kit/GameText';
import { MasteryTitle } from '@/play/progress/MasteryTitle';
import { useGameShellInsets } from '@/play/room/roomContext';

import { LIVES_MAX, MAX_LEVEL, objectCount, type PoolQuestState } from './engine';
import type { PoolRoom } from './poolGame';
import type { ChipsPlace } from './tableLayout';

type Props = {
  readonly room: PoolRoom;
  readonly chipsLift: number;
  readonly onChipsLayout: (place: ChipsPlace) => void;
};

/** In a narrower window a long score needs the place of the word beside the balls. */
const ROOMY_FROM = 700;

/** The bar over the table: the score, and chips for the title, the level, the lives, the balls and the clock. */
export function PoolHud({ room, chipsLift, onChipsLayout }: Props) {
  const { colors } = useAppTheme();
  // Read through a hook, so a resized window is noticed: at 699 the word is left out, at 700 it is
  // shown.
  const isRoomy = useWindowDimensions().width >= ROOMY_FROM;
  // The selector builds a new object on each call. Without the shallow comparison, equal figures
  // would count as a change, and the bar would render again for nothing.
  const { level, lives, potted, total } = useBoard(room, figuresOf, shallowEqual);
  // Shared by the level and lives chips, so that both keep the same look.
  const pill = [styles.pill, { backgroundColor: colors.overlayDark, borderColor: colors.cardBorder }];
  const figure = [styles.figure, { color: colors.onBackground }];
  return (
    <ArcadeHUD
      {...room.hud}
      chipsLift={chipsLift}
      extraChips={
        <>
          <MasteryTitle level={level} size="xs" style={styles.title} />
          <View accessibilityLabel={`Level ${level} of ${MAX_LEVEL}`} accessible role="img" style={pill}>
            <Ionicons color={colors.cta} name="flag" size={12} />
            <GameText style={figure}>
              {`Lv ${level}`}
              <GameText style={[styles.of, { color: colors.mutedText }]}>{`/${MAX_LEVEL}`}</GameText>
            </GameText>
          </View>
          <View accessibilityLabel={`Lives: ${lives}`} accessible role="img" style={pill}>
            <Ionicons color={colors.danger} name="heart" size={12} />
            <GameText style={figure}>{lives}</GameText>
          </View>
        </>
      }
      objective={{ current: potted, total, label: isRoomy ? 'balls' : undefined, icon: 'ellipse' }}
      onChipsLayout={onChipsLayout}
      topBar
      topInset={useGameShellInsets()}
    />
  );
}

/**
 * Potted balls are not stored but derived: with 9 balls in the level and 6 still counted, 3 are
 * potted. The clamps keep the display within its limits, so a count above the total shows 0 potted
 * rather than a negative number, and lives stay between 0 and LIVES_MAX.
 */
function figuresOf(state: PoolQuestState) {
  const { level, livesLeft, ballsThisLevel: total } = state;
  return { level, lives: clamp(livesLeft, 0, LIVES_MAX), potted: clamp(total - objectCount(state), 0, total), total };
}

const styles = StyleSheet.create({
  title: { alignSelf: 'center' },
  pill: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
    minHeight: 25,
    paddingHorizontal: 8,
    borderRadius: 999,
    borderWidth: 1,
  },
  figure: { fontFamily: appFonts.poppins.bold, fontSize: 11, lineHeight: 15 },
  of: { fontSize: 9 },
});
