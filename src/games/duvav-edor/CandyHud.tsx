/*
 * Shows the state of a run above the board: score plaque, moves, time, points at stake and orders.
 * Score and clock come from `room.hud`, while the small components below each pick their own value
 * from the board state with `useBoard`. `CandyHud` itself only arranges them, for a tall or a
 * short screen.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { attemptLabelOf, RoomClock } from '@/games/RoomClock';
import { Icon, type IconName } from '@/kit/controls/Icon';
import { type Room, useBoard } from '@/play/attempt/useGameRoom';
import { GameText } from '@/play/kit/GameText';
import { grouped } from '@/play/kit/grouped';

import { type CandyLinkState, provisionalPoints } from './engine';
import { Glass } from './Glass';
import { OrderPanel } from './OrderPanel';
import { ScorePlaque } from './ScorePlaque';
import { font, palette, radius, text } from './tokens';

type InRoom = { readonly room: Room<CandyLinkState> };

type Props = InRoom & {
  readonly topInset: number;
  /** A short screen: the two chips move up beside the plaque, under the room's buttons, and leave their row to the board. */
  readonly isTight: boolean;
};

/**
 * The limit is included: 6 moves left look normal, 5 turn to the warning colour.
 */
const LOW_MOVES = 5;
/**
 * Used for the chip's height, the room kept beside the plaque and the shift upwards. The three
 * must stay equal, or the chips of a short screen would no longer fit the space kept for them.
 */
const CHIP_HEIGHT = 42;

/**
 * The HUD takes no touches, so they reach whatever lies beneath it. The time chip needs a
 * deadline; without one the moves chip stands alone, centred on a tall screen and at the left edge
 * on a short one.
 */
export function CandyHud({ room, topInset, isTight }: Props) {
  const { hud } = room;
  return (
    <View pointerEvents="none" style={[styles.hud, { paddingTop: topInset }]}>
      <View style={isTight && styles.besideButtons}>
        <ScorePlaque
          attemptLabel={attemptLabelOf(hud)}
          best={hud.bestScore}
          practice={hud.isPractice}
          score={hud.score}
        />
      </View>
      <View style={[styles.chips, isTight && styles.flanking]}>
        <MovesChip room={room} />
        {hud.attemptDeadline ? (
          <Chip caption="TIME" icon="time-outline">
            <RoomClock expiredLabel="00:00" hud={hud} textStyle={styles.clock} />
          </Chip>
        ) : null}
      </View>
      <PointsAtStake room={room} />
      <Orders room={room} />
    </View>
  );
}

function MovesChip({ room }: InRoom) {
  const moves = useBoard(room, (state) => state.moves);
  return (
    <Chip caption="MOVES" icon="swap-horizontal">
      <GameText style={[text.chipVal, moves <= LOW_MOVES && { color: palette.warning }]}>{moves}</GameText>
    </Chip>
  );
}

/**
 * The caption stands below the value. The value comes as `children`, because the moves are plain
 * text but the time is a running clock.
 */
function Chip({
  icon,
  caption,
  children,
}: {
  readonly icon: IconName;
  readonly caption: string;
  readonly children: ReactNode;
}) {
  return (
    <Glass fill={palette.glassStrong} radius={radius.chip} style={styles.chip}>
      <Icon color={palette.inkSoft} name={icon} size={18} />
      <View>
        {children}
        <GameText style={text.chipCap}>{caption}</GameText>
      </View>
    </Glass>
  );
}

/** The line keeps its height while it is empty, so the board never moves under the finger. */
function PointsAtStake({ room }: InRoom) {
  // The sum is worked out from the board state by `provisionalPoints`. At zero the text goes but
  // its line stays. The label spells out for a screen reader what the short text leaves unsaid,
  // that a filled order keeps all the points.
  const points = useBoard(room, provisionalPoints);
  return (
    <View style={styles.stake}>
      {points > 0 ? (
        <GameText
          aria-label={`${grouped(points)} points this level: all kept when the order is filled, half if the moves run out`}
          style={styles.stakeText}
        >{`+${grouped(points)} this level · half kept if moves run out`}</GameText>
      ) : null}
    </View>
  );
}

function Orders({ room }: InRoom) {
  // Levels count from zero in the state and from one on the panel, so state level 0 is shown as 1.
  const level = useBoard(room, (state) => state.level);
  const orders = useBoard(room, (state) => state.orders);
  return <OrderPanel level={level + 1} orders={orders} />;
}

/**
 * On a short screen the plaque's box is at least 50 + 42 = 92 points high, and the chips' margin
 * of -42 lifts them into its last 42 points, leaving the upper 50 to the room's buttons.
 * `flanking` follows `chips` in the style list, so its margin replaces the 8. The clock borrows
 * the size of `chipVal` to match the moves beside it.
 */
const styles = StyleSheet.create({
  hud: { alignSelf: 'center', width: '100%', maxWidth: 492, paddingHorizontal: 10 },
  besideButtons: { minHeight: 50 + CHIP_HEIGHT },
  chips: { flexDirection: 'row', justifyContent: 'center', gap: 10, marginTop: 8 },
  flanking: { justifyContent: 'space-between', marginTop: -CHIP_HEIGHT },
  chip: { flexDirection: 'row', alignItems: 'center', gap: 5, height: CHIP_HEIGHT, paddingHorizontal: 9 },
  clock: {
    fontFamily: font.display,
    fontSize: text.chipVal.fontSize,
    lineHeight: text.chipVal.lineHeight,
    minWidth: 44,
  },
  stake: { minHeight: 22, justifyContent: 'center' },
  stakeText: { fontFamily: font.body, fontSize: 11, lineHeight: 14, color: palette.gold[0], textAlign: 'center' },
});
