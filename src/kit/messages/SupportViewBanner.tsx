import Ionicons from '@expo/vector-icons/Ionicons';
import { StyleSheet, Text, View } from 'react-native';

import { appFonts } from '@/kit/theme/appFonts';
import { useAppTheme } from '@/kit/theme/useAppTheme';
import { useAppSelector } from '@/store/hooks';

/** Reminds a supporter that they look at a customer's account and can't change it. */
export function SupportViewBanner() {
  const { colors } = useAppTheme();
  const supportView = useAppSelector((state) => state.auth.supportView);
  if (!supportView) return null;
  const ticket = supportView.ticketRef ? ` · ticket ${supportView.ticketRef}` : '';
  return (
    <View style={[styles.bar, { backgroundColor: colors.cta }]}>
      <Ionicons name="eye-outline" size={15} color={colors.onCta} />
      <Text numberOfLines={2} style={[styles.text, { color: colors.onCta }]}>
        {`Read-only support view${ticket} — nothing can be changed, and the customer has been told.`}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  bar: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    width: '100%',
    paddingVertical: 6,
    paddingHorizontal: 12,
    pointerEvents: 'none',
  },
  text: { flexShrink: 1, fontFamily: appFonts.poppins.semiBold, fontSize: 11.5, lineHeight: 16 },
});
