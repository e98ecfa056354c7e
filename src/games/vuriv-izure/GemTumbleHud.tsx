/*
 * Shows the figures of a running game: score and best score, moves left, progress toward the
 * goals, a clock and a badge for practice or the current try. The values arrive in two ways:
 * moves, level and goals are read from the game's state with selectors, while score, deadline and
 * attempt come from `room.hud`. The whole block lets touches through to what lies beneath.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { attemptLabelOf, RoomClock, type RoomHud } from '@/games/RoomClock';
import { Icon, type IconName } from '@/kit/controls/Icon';
import { withAlpha } from '@/kit/theme/lighten';
import { type Room, useBoard } from '@/play/attempt/useGameRoom';
import { GameText } from '@/play/kit/GameText';
import { GradientText } from '@/play/kit/GradientText';
import { formatScore } from '@/play/kit/grouped';
import { useLiveNumber } from '@/play/kit/liveNumber';
import { useScoreFontSize } from '@/play/kit/useScoreFontSize';

import type { GemTumbleState } from './engine';
import { font, lift, LOW_MOVES, palette, radius, text } from './tokens';

type Props = { readonly room: Room<GemTumbleState>; readonly topInset: number };

export function GemTumbleHud({ room, topInset }: Props) {
  const { hud } = room;
  const moves = useBoard(room, (state) => state.movesLeft);
  // The state counts levels from 0, while the player sees them from 1.
  const level = useBoard(room, (state) => state.level + 1);
  // The selector returns a string, so two boards with the same progress give equal values, which
  // an object built on each call would not.
  const progress = useBoard(room, objectiveProgress);
  // The moves take the warning colour at `LOW_MOVES` itself, not below it, which is the same limit
  // that makes the king look worried. Without a deadline the clock's pill is left out altogether,
  // so the other two close up in the middle of the row.
  return (
    <View pointerEvents="none" style={[styles.hud, { paddingTop: topInset }]}>
      <ScoreCluster hud={hud} />
      <View style={styles.pills}>
        <GlassPill icon="swap-horizontal">
          <GameText style={[text.statVal, moves <= LOW_MOVES && { color: palette.warning }]}>{moves}</GameText>
          <GameText style={text.statCap}>moves</GameText>
        </GlassPill>
        <GlassPill icon="ribbon">
          <GameText style={text.statVal}>{progress}</GameText>
          <GameText style={styles.level}>{`Level ${level}`}</GameText>
        </GlassPill>
        {hud.attemptDeadline ? (
          <GlassPill icon="time-outline">
            <RoomClock expiredLabel="0:00" hud={hud} textStyle={styles.clock} />
          </GlassPill>
        ) : null}
      </View>
      <Badge hud={hud} />
    </View>
  );
}

/** Gold, crates and crowns are added together. */
function objectiveProgress({ objectives }: GemTumbleState): string {
  // Each count is capped at its target before adding, so a surplus in one goal can't hide what is
  // missing in another: 8 of 6 gold and 1 of 4 crates read 7/10, not 9/10. The full target is
  // reached only when each goal is met.
  const current = objectives.reduce((sum, { collected, target }) => sum + Math.min(collected, target), 0);
  return `${current}/${objectives.reduce((sum, { target }) => sum + target, 0)}`;
}

function ScoreCluster({ hud }: { readonly hud: RoomHud }) {
  // Formatting comes before sizing, because the font size is worked out from the text as it is
  // shown.
  const score = formatScore(useLiveNumber(hud.score));
  const best = useLiveNumber(hud.bestScore);
  const bestText = best > 0 ? formatScore(best) : '';
  // The score and the best score share a row, so both texts go into the choice of the score's
  // size.
  const fontSize = useScoreFontSize(text.scoreNum.fontSize, score, bestText);
  // `fontSize` stands after `styles.score` in the list because later styles win; the other way
  // round, the fixed size inside `text.scoreNum` would replace it.
  return (
    <View style={styles.cluster}>
      <View>
        <GameText style={text.scoreLabel}>SCORE</GameText>
        <GradientText colors={palette.gold} style={[styles.score, { fontSize }]}>
          {score}
        </GradientText>
      </View>
      {bestText ? (
        <View style={[styles.pill, styles.best]}>
          <Icon color={palette.gold[0]} label="Best" name="trophy" size={13} />
          <GameText style={styles.bestText}>{bestText}</GameText>
        </View>
      ) : null}
    </View>
  );
}

/**
 * The icon gets no label here, unlike the trophy in the score row, where no text beside the number
 * tells what it is.
 */
function GlassPill({ icon, children }: { readonly icon: IconName; readonly children: ReactNode }) {
  return (
    <View style={styles.pill}>
      <Icon color={palette.inkSoft} name={icon} size={16} />
      {children}
    </View>
  );
}

function Badge({ hud }: { readonly hud: RoomHud }) {
  const attemptLabel = attemptLabelOf(hud);
  // Practice comes first, so a practice run shows only this badge even if it has an attempt label.
  // Any other run without a label shows no badge.
  if (hud.isPractice) {
    return (
      <View style={[styles.badge, styles.practice]}>
        <View style={styles.dot} />
        <GameText style={[styles.badgeText, styles.practiceText]}>PRACTICE</GameText>
      </View>
    );
  }
  return attemptLabel ? (
    <View style={styles.badge}>
      <GameText style={styles.badgeText}>{`TRY ${attemptLabel}`}</GameText>
    </View>
  ) : null;
}

/**
 * `as const` keeps `'row'` and `'center'` as literal types. Widened to plain strings, they would
 * not be accepted by `StyleSheet.create` once spread into the styles below.
 */
const glass = {
  flexDirection: 'row',
  alignItems: 'center',
  borderWidth: 1,
  borderColor: palette.stroke,
  backgroundColor: palette.glass,
} as const;

/**
 * `best`, `practice` and `practiceText` are not complete styles: they are laid over `pill`,
 * `badge` and `badgeText` and replace only a few of their fields, so a change to the base reaches
 * them too. Where a shared style is spread, it comes first, so that the fields after it win, as
 * the font and colour in `level` do.
 */
const styles = StyleSheet.create({
  hud: { alignItems: 'center', gap: 8, paddingHorizontal: 6 },
  cluster: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', flexWrap: 'wrap', columnGap: 10 },
  score: {
    ...text.scoreNum,
    textShadowColor: 'rgba(6,4,15,0.55)',
    textShadowOffset: { width: 0, height: 3 },
    textShadowRadius: 6,
  },
  best: { marginTop: 10, paddingVertical: 3, backgroundColor: palette.glass2 },
  bestText: { fontFamily: font.display, fontSize: 15, lineHeight: 21, color: palette.gold[0] },
  pills: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', columnGap: 9, rowGap: 6 },
  pill: { ...glass, gap: 4, paddingVertical: 5, paddingHorizontal: 8, borderRadius: radius.chip, boxShadow: lift },
  level: { ...text.statCap, fontFamily: font.display, color: palette.amethystFlat },
  clock: { ...text.statVal, minWidth: 42, color: palette.aquaFlat },
  badge: { ...glass, gap: 6, height: 24, paddingHorizontal: 12, borderRadius: radius.pill },
  badgeText: { fontFamily: font.display, fontSize: 12, lineHeight: 17, letterSpacing: 0.6, color: palette.inkSoft },
  practice: {
    borderWidth: 1.5,
    borderColor: withAlpha(palette.emeraldFlat, 0.6),
    backgroundColor: 'rgba(16,64,56,0.55)',
  },
  practiceText: { letterSpacing: 1.9, color: palette.emeraldFlat },
  dot: { width: 6, height: 6, borderRadius: 3, backgroundColor: palette.emeraldFlat },
});
