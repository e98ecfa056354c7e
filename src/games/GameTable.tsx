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
  /** A game's own bar, in place of the usual one with its objective and moves. */
  readonly renderHud?: (topInset: number) => ReactNode;
  /** Between the bar and the board. */
  readonly goal?: ReactNode;
  readonly controls?: ReactNode;
  /** Goal and controls stand beside the board, under the bar. */
  readonly isWide?: boolean;
  /** The board: it gets all that is left. */
  readonly children: ReactNode;
};

/** A turned phone has no room above and below a board; what is there moves to its sides. */
export const LOW_WINDOW = 520;
/** There the bar begins under the room's own button. */
const ROOM_BUTTON = 44;

/** What a board game has around its board: the bar above it, the how-to-play cards, the count and the end. */
export function GameTable({
  objective,
  moves,
  renderHud,
  goal,
  controls,
  isWide = false,
  children,
  ...overlays
}: Props) {
  const isLow = useWindowDimensions().height < LOW_WINDOW;
  const topInset = useGameShellInsets() + (isLow ? ROOM_BUTTON : 0);
  const hasSides = isLow || isWide;
  const hud = renderHud?.(topInset) ?? (
    <ArcadeHUD {...overlays.room.hud} moves={moves} objective={objective} topInset={topInset} />
  );
  return (
    <View style={styles.table}>
      {isLow ? null : hud}
      <View style={[styles.table, hasSides && styles.row]}>
        <View style={hasSides && [styles.side, !isLow && styles.middle]}>
          {isLow ? hud : null}
          {goal}
        </View>
        {children}
        <View style={hasSides && [styles.side, styles.middle]}>{controls}</View>
      </View>
      <GameOverlays {...overlays} />
    </View>
  );
}

const styles = StyleSheet.create({
  table: { flex: 1 },
  row: { flexDirection: 'row', paddingHorizontal: 12, paddingVertical: 8 },
  side: { width: '30%' },
  middle: { justifyContent: 'center' },
});
