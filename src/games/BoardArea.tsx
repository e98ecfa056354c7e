import type { ComponentProps, ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { AttemptCovers } from '@/play/kit/AttemptCovers';

export type AreaSize = { readonly width: number; readonly height: number };

type Props = ComponentProps<typeof AttemptCovers> & {
  readonly onSize: (size: AreaSize) => void;
  readonly children: ReactNode;
};

/** The space that is left for a board. Its covers lie beside the children, so no gesture of the board takes their touches. */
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

// With no basis of its own a board that is too large can't stretch the area that it is measured by.
const styles = StyleSheet.create({
  area: { flex: 1, minWidth: 0, minHeight: 0, alignItems: 'center', justifyContent: 'center' },
});
