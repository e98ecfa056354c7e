import type { ComponentProps, ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { useIsTurned } from '@/kit/theme/useIsTurned';
import type { useGameRoom } from '@/play/attempt/useGameRoom';
import { ArcadeHUD } from '@/play/kit/ArcadeHUD';
import { SIDE_SHARE, useGameShellInsets } from '@/play/room/roomContext';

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

/** The height of the room's buttons. On a turned phone the columns beside the board start below them. */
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
  const isTurned = useIsTurned();
  const topInset = useGameShellInsets() + (isTurned ? ROOM_BUTTON : 0);
  const hasSides = isTurned || isWide;
  const hud = renderHud?.(topInset) ?? (
    <ArcadeHUD {...overlays.room.hud} moves={moves} objective={objective} topInset={topInset} />
  );
  return (
    <View style={styles.table}>
      {isTurned ? null : hud}
      <View style={[styles.table, hasSides && styles.row]}>
        <View style={hasSides && [styles.side, !isTurned && styles.middle]}>
          {isTurned ? hud : null}
          {goal}
        </View>
        {children}
        <View style={hasSides && [styles.side, styles.middle, isTurned && { paddingTop: topInset }]}>{controls}</View>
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
