import type { ReactNode } from 'react';
import { StyleSheet, Text, useWindowDimensions, View } from 'react-native';

import { attemptLabelOf, RoomClock, type RoomHud } from '@/games/RoomClock';
import { Icon, type IconName } from '@/kit/controls/Icon';
import { withAlpha } from '@/kit/theme/lighten';
import { type Room, useBoard } from '@/play/attempt/useGameRoom';
import { GradientText } from '@/play/kit/GradientText';
import { formatScore } from '@/play/kit/grouped';
import { useLiveNumber } from '@/play/kit/liveNumber';
import { GAME_SHELL_CONTROL_INSET } from '@/play/room/roomContext';

import type { GemTumbleState } from './engine';
import { font, lift, LOW_MOVES, palette, radius, text } from './tokens';

type Props = { readonly room: Room<GemTumbleState>; readonly topInset: number };

export function GemTumbleHud({ room, topInset }: Props) {
  const { hud } = room;
  const moves = useBoard(room, (state) => state.movesLeft);
  const level = useBoard(room, (state) => state.level + 1);
  const progress = useBoard(room, objectiveProgress);
  return (
    <View pointerEvents="none" style={[styles.hud, { paddingTop: topInset }]}>
      <ScoreCluster hud={hud} />
      <View style={styles.pills}>
        <GlassPill icon="swap-horizontal">
          <Text style={[text.statVal, moves <= LOW_MOVES && { color: palette.warning }]}>{moves}</Text>
          <Text style={text.statCap}>moves</Text>
        </GlassPill>
        <GlassPill icon="ribbon">
          <Text style={text.statVal}>{progress}</Text>
          <Text style={styles.level}>{`Level ${level}`}</Text>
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
  const current = objectives.reduce((sum, { collected, target }) => sum + Math.min(collected, target), 0);
  return `${current}/${objectives.reduce((sum, { target }) => sum + target, 0)}`;
}

function ScoreCluster({ hud }: { readonly hud: RoomHud }) {
  const score = formatScore(useLiveNumber(hud.score));
  const best = useLiveNumber(hud.bestScore);
  const bestText = best > 0 ? formatScore(best) : '';
  // A long score shrinks, so that it stays between the room's buttons together with the best chip.
  const free = useWindowDimensions().width - 2 * GAME_SHELL_CONTROL_INSET - (bestText ? 46 + 9 * bestText.length : 0);
  const fontSize = Math.max(22, Math.min(text.scoreNum.fontSize, Math.floor(free / (0.6 * score.length))));
  return (
    <View style={styles.cluster}>
      <View>
        <Text style={text.scoreLabel}>SCORE</Text>
        <GradientText colors={palette.gold} style={[styles.score, { fontSize }]}>
          {score}
        </GradientText>
      </View>
      {bestText ? (
        <View style={[styles.pill, styles.best]}>
          <Icon color={palette.gold[0]} label="Best" name="trophy" size={13} />
          <Text style={styles.bestText}>{bestText}</Text>
        </View>
      ) : null}
    </View>
  );
}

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
  if (hud.isPractice) {
    return (
      <View style={[styles.badge, styles.practice]}>
        <View style={styles.dot} />
        <Text style={[styles.badgeText, styles.practiceText]}>PRACTICE</Text>
      </View>
    );
  }
  return attemptLabel ? (
    <View style={styles.badge}>
      <Text style={styles.badgeText}>{`TRY ${attemptLabel}`}</Text>
    </View>
  ) : null;
}

const glass = {
  flexDirection: 'row',
  alignItems: 'center',
  borderWidth: 1,
  borderColor: palette.stroke,
  backgroundColor: palette.glass,
} as const;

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
