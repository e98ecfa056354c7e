import type { ComponentProps, ReactNode } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';

import type { useGameRoom } from '@/play/attempt/useGameRoom';
import { ArcadeHUD } from '@/play/kit/ArcadeHUD';
import { LOW_WINDOW, SIDE_SHARE, useGameShellInsets } from '@/play/room/roomContext';

import { GameOverlays, type GameOverlaysProps } from './GameOverlays';

type Props = GameOverlaysProps & {
  readonly room: Pick<ReturnType<typeof useGameRoom>, 'hud'>;
  readonly objective?: ComponentProps<typeof ArcadeHUD>['objective'];
  readonly moves?: ComponentProps<typeof ArcadeHUD>['moves'];
  /** Renders the game's own HUD instead of `ArcadeHUD`. */
  readonly renderHud?: (topInset: number) => ReactNode;
  /** Shown between the HUD and the board. */
  readonly goal?: ReactNode;
  readonly controls?: ReactNode;
  /** Puts the goal and the controls beside the board, under the HUD. */
  readonly isWide?: boolean;
  /** The board, which gets all remaining space. */
  readonly children: ReactNode;
};

/** The height of the room's buttons. In a low window the columns beside the board start below them. */
const ROOM_BUTTON = 44;

/** The layout of a board game: the HUD, the goal, the board, the controls and the overlays. */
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
        <View style={hasSides && [styles.side, styles.middle, isLow && { paddingTop: topInset }]}>{controls}</View>
      </View>
      <GameOverlays {...overlays} />
    </View>
  );
}

const styles = StyleSheet.create({
  table: { flex: 1 },
  row: { flexDirection: 'row', paddingHorizontal: 12, paddingVertical: 8 },
  side: { width: `${100 * SIDE_SHARE}%` },
  middle: { justifyContent: 'center' },
});
