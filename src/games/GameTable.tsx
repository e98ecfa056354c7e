import type { ComponentProps, ReactNode } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';

import type { useGameRoom } from '@/play/attempt/useGameRoom';
import { ArcadeHUD } from '@/play/kit/ArcadeHUD';
import { useGameShellInsets } from '@/play/room/roomContext';

import { GameOverlays, type GameOverlaysProps } from './GameOverlays';

type Props = GameOverlaysProps & {
  readonly room: Pick<ReturnType<typeof useGameRoom>, 'hud'>;
  readonly objective?: ComponentProps<typeof ArcadeHUD>['objective'];
  readonly moves?: ComponentProps<typeof ArcadeHUD>['moves'];
  /** Between the bar and the board. */
  readonly goal?: ReactNode;
  readonly controls?: ReactNode;
  /** The board: it gets all that is left. */
  readonly children: ReactNode;
};

/** A turned phone has no room above and below a board; what is there moves to its sides. */
const LOW_WINDOW = 520;
/** There the bar begins under the room's own button. */
const ROOM_BUTTON = 44;

/** What a board game has around its board: the bar above it, the how-to-play cards, the count and the end. */
export function GameTable({ objective, moves, goal, controls, children, ...overlays }: Props) {
  const isLow = useWindowDimensions().height < LOW_WINDOW;
  const topInset = useGameShellInsets();
  return (
    <View style={[styles.table, isLow && styles.row]}>
      <View style={isLow && styles.side}>
        <ArcadeHUD
          {...overlays.room.hud}
          moves={moves}
          objective={objective}
          topInset={isLow ? topInset + ROOM_BUTTON : topInset}
        />
        {goal}
      </View>
      {children}
      <View style={isLow && [styles.side, styles.middle]}>{controls}</View>
      <GameOverlays {...overlays} />
    </View>
  );
}

const styles = StyleSheet.create({
  table: { flex: 1 },
  row: { flexDirection: 'row', paddingHorizontal: 12 },
  side: { width: '30%' },
  middle: { justifyContent: 'center' },
});
