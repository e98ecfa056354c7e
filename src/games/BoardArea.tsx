import type { ComponentProps, ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { AttemptCovers } from '@/play/kit/AttemptCovers';

export type AreaSize = { readonly width: number; readonly height: number };

type Props = ComponentProps<typeof AttemptCovers> & {
  readonly onSize: (size: AreaSize) => void;
  readonly children: ReactNode;
};

/**
 * The space left for a board. The status covers are siblings of the board, so its gestures can't take their touches.
 */
export function BoardArea({ room, onSize, children }: Props) {
  return (
    <View
      onLayout={({ nativeEvent: { layout } }) => onSize({ width: layout.width, height: layout.height })}
      style={styles.area}
    >
      {children}
      <AttemptCovers room={room} />
    </View>
  );
}

// `flex: 1` with zero minimums keeps an oversized board from stretching the area that it is measured against.
const styles = StyleSheet.create({
  area: { flex: 1, minWidth: 0, minHeight: 0, alignItems: 'center', justifyContent: 'center' },
});
