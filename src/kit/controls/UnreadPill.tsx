import { StyleSheet, Text, View } from 'react-native';

import { appFonts } from '@/kit/theme/appFonts';
import { useAppTheme } from '@/kit/theme/useAppTheme';

/** A count beside a label; nothing while there is nothing to count. */
export function UnreadPill({ count }: { readonly count?: number | null }) {
  const { colors } = useAppTheme();
  if (!count || count < 0) return null;
  return (
    <View style={[styles.pill, { backgroundColor: colors.primary }]}>
      <Text style={[styles.text, { color: colors.onPrimary }]}>{unreadText(count)}</Text>
    </View>
  );
}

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
  text: { fontFamily: appFonts.lexend.semiBold, fontSize: 11 },
});
