/*
 * Shows a count in a small coloured pill, shortened by `unreadText` so that a large number can't
 * stretch the line it stands in.
 */
import { StyleSheet, View } from 'react-native';

import { useAppTheme } from '@/kit/theme/useAppTheme';

import { AppText } from './AppText';

/** An unread count beside a label. Renders nothing for 0. */
export function UnreadPill({ count }: { readonly count?: number | null }) {
  const { colors } = useAppTheme();
  // Covers undefined and null too, so a caller can pass a count that hasn't loaded yet.
  if (!count || count < 0) return null;
  return (
    <View style={[styles.pill, { backgroundColor: colors.primary }]}>
      <AppText weight="semiBold" size={11} color="onPrimary">
        {unreadText(count)}
      </AppText>
    </View>
  );
}

/**
 * 99 stays "99" and 100 becomes "99+".
 */
export function unreadText(count: number): string {
  return count > 99 ? '99+' : String(count);
}

const styles = StyleSheet.create({
  pill: {
    minWidth: 20,
    height: 20,
    marginLeft: 8,
    paddingHorizontal: 6,
    borderRadius: 10,
    alignItems: 'center',
    justifyContent: 'center',
  },
});
