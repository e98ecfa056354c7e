/*
 * Shows a short-lived banner whenever the level changes: a card when the new level belongs to
 * another chapter, otherwise a small pill. The hook owns the state and the timer, and the
 * component only draws what the hook returned, so the two can sit in different parts of the tree.
 * A new level replaces the stored banner during render; once the board is in sight an effect
 * starts the timer, which marks the banner as no longer shown.
 */
import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, { FadeInUp, FadeOutUp } from 'react-native-reanimated';

import { withAlpha } from '@/kit/theme/lighten';
import { GameText } from '@/play/kit/GameText';

import { chapterOf } from './chapters';
import { font, lift2, palette, radius } from './tokens';

type Props = { readonly banner: ReturnType<typeof useChapterBanner>; readonly topInset: number };

const SHOW_MS = { chapter: 2600, level: 1500 };

/**
 * `level` counts from 0. The banner waits until the countdown no longer hides it. The screen calls this hook, not the HUD,
 * because rotating the phone remounts the HUD.
 */
export function useChapterBanner(level: number, isBoardInSight: boolean) {
  // The first banner after mounting is the chapter's card whatever the level, so a start in the
  // middle of a chapter names that chapter too.
  const [banner, setBanner] = useState({ level, isNewChapter: true, isShown: true });
  // Setting state during render makes React render again before it paints, so the old level's text
  // never shows next to the new level. The comparison ends the loop, because the stored level then
  // equals `level`. Going from 5 to 6 changes the chapter from 1 to 2 and gives a card; going from
  // 6 to 7 stays in 2 and gives a pill.
  if (banner.level !== level) {
    setBanner({ level, isNewChapter: chapterOf(level).number !== chapterOf(banner.level).number, isShown: true });
  }
  useEffect(() => {
    // The time runs only while the banner can be seen. If the board goes out of sight first, the
    // cleanup cancels the timer, and the full time starts again when the board returns.
    if (!banner.isShown || !isBoardInSight) return undefined;
    const timer = setTimeout(
      () => setBanner({ ...banner, isShown: false }),
      SHOW_MS[banner.isNewChapter ? 'chapter' : 'level'],
    );
    return () => clearTimeout(timer);
  }, [banner, isBoardInSight]);
  // While the board is out of sight the returned copy is hidden but the stored flag stays true, so
  // the banner appears together with the board.
  return { ...banner, isShown: banner.isShown && isBoardInSight };
}

/** Names each new level for a moment, over the HUD; the first of a chapter gets the chapter's card. */
export function ChapterBanner({ banner, topInset }: Props) {
  const { level } = banner;
  const chapter = chapterOf(level);
  const plate = [styles.plate, { borderColor: withAlpha(chapter.accent, 0.5) }];
  // The outer view stays mounted even with nothing to show: a live region has to exist before its
  // content changes to be announced, and the exit animation needs a parent that remains. The level
  // as key makes each new level mount a new plate, so the entrance plays even over a banner that
  // is still up.
  return (
    <View aria-live="polite" pointerEvents="none" style={[styles.place, { top: topInset + 58 }]}>
      {banner.isShown ? (
        <Animated.View entering={FadeInUp.duration(300)} exiting={FadeOutUp.duration(220)} key={level}>
          {banner.isNewChapter ? (
            <View style={[plate, styles.card]}>
              <GameText style={[styles.eyebrow, { color: chapter.accent }]}>{`CHAPTER ${chapter.number}`}</GameText>
              <GameText style={styles.name}>{chapter.name}</GameText>
              <GameText style={styles.line}>{`Level ${level + 1}`}</GameText>
            </View>
          ) : (
            <View style={[plate, styles.pill]}>
              <MaterialCommunityIcons color={chapter.accent} name="crown" size={22} />
              <GameText style={styles.level}>{`Level ${level + 1}`}</GameText>
            </View>
          )}
        </Animated.View>
      ) : null}
    </View>
  );
}

const styles = StyleSheet.create({
  place: { position: 'absolute', left: 0, right: 0, zIndex: 4, alignItems: 'center' },
  plate: { alignItems: 'center', borderWidth: 1, backgroundColor: '#1E1546', boxShadow: lift2 },
  card: { paddingVertical: 12, paddingHorizontal: 28, borderRadius: radius.plaque },
  pill: { flexDirection: 'row', gap: 8, height: 50, paddingHorizontal: 24, borderRadius: 25 },
  eyebrow: { fontFamily: font.display, fontSize: 11, lineHeight: 15, letterSpacing: 2.2 },
  name: { fontFamily: font.display, fontSize: 24, lineHeight: 32, color: palette.ink },
  line: { fontFamily: font.body, fontSize: 13, lineHeight: 18, color: palette.inkSoft },
  level: { fontFamily: font.display, fontSize: 20, lineHeight: 28, color: palette.ink },
});
