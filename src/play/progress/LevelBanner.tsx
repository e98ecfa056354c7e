import { StyleSheet } from 'react-native';
import Animated, { FadeOutUp, ZoomIn } from 'react-native-reanimated';

import { appFonts } from '@/kit/theme/appFonts';
import { useAppTheme } from '@/kit/theme/useAppTheme';
import { GameText } from '@/play/kit/GameText';
import { useDoneAfter } from '@/play/kit/useDoneAfter';

import { MasteryTitle } from './MasteryTitle';

export type LevelUp = {
  /** The new level as the player sees it, from 1. */
  readonly level: number;
  /** The level brought a new mastery title; the banner then stays longer. */
  readonly tierUp: boolean;
};

type Props = { readonly levelUp: LevelUp; readonly onDone: () => void };

const SHOW_MS = { level: 1500, title: 2400 };

/** The level-up banner over the board. Give each level its own `key`. */
export function LevelBanner({ levelUp, onDone }: Props) {
  const { colors } = useAppTheme();
  useDoneAfter(levelUp.tierUp ? SHOW_MS.title : SHOW_MS.level, onDone);
  return (
    <Animated.View
      accessibilityLiveRegion="polite"
      entering={ZoomIn.springify().damping(11).stiffness(190)}
      exiting={FadeOutUp.duration(220)}
      pointerEvents="none"
      style={[styles.banner, { borderColor: colors.success, boxShadow: `0 0 28px ${colors.success}` }]}
    >
      <GameText
        style={[styles.text, { color: colors.success, textShadowColor: colors.titleShadow }]}
      >{`LEVEL ${levelUp.level}`}</GameText>
      {levelUp.tierUp ? <MasteryTitle level={levelUp.level} size="md" style={styles.title} /> : null}
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  // Above the board's centre, which is left free for the bonus float.
  banner: {
    position: 'absolute',
    top: '50%',
    marginTop: -150,
    zIndex: 4,
    alignSelf: 'center',
    alignItems: 'center',
    gap: 6,
    paddingVertical: 10,
    paddingHorizontal: 28,
    borderRadius: 26,
    borderWidth: 1.5,
    backgroundColor: 'rgba(20,12,46,0.9)',
  },
  text: {
    fontFamily: appFonts.poppins.extraBold,
    fontSize: 38,
    lineHeight: 46,
    textShadowOffset: { width: 0, height: 3 },
    textShadowRadius: 8,
  },
  title: { alignSelf: 'center' },
});
