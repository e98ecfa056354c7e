/*
 * Places two given blocks side by side on a desktop, each as tall as its own content. Elsewhere
 * they come without a wrapper, so the parent's layout applies to them directly.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { space } from '@/kit/theme/tokens';
import { useBreakpoint } from '@/kit/theme/useAppLayout';

type Props = { readonly primary: ReactNode; readonly secondary: ReactNode };

/** Two columns on a desktop; on anything narrower, the first above the second. */
export function DesktopColumns({ primary, secondary }: Props) {
  const { isDesktop } = useBreakpoint();
  if (!isDesktop) {
    return (
      <>
        {primary}
        {secondary}
      </>
    );
  }
  return (
    <View style={styles.row}>
      <View style={styles.primary}>{primary}</View>
      <View style={styles.secondary}>{secondary}</View>
    </View>
  );
}

/**
 * The columns share the width 2 to 1 until the first reaches 667: of 1200 it would get 800, so it
 * stops at 667 and the second takes 533.
 */
const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'flex-start',
    alignSelf: 'center',
    width: '100%',
    maxWidth: 1440,
    paddingHorizontal: 28,
    gap: space.xl,
  },
  primary: { flex: 2, minWidth: 0, maxWidth: 667 },
  secondary: { flex: 1, minWidth: 0 },
});
