/*
 * Draws a slim bar while the store holds a `supportView`, and nothing otherwise. It only reads the
 * store and shows text; touches pass through the bar to whatever lies beneath it.
 */
import { StyleSheet, View } from 'react-native';

import { AppText } from '@/kit/controls/AppText';
import { Icon } from '@/kit/controls/Icon';
import { useAppTheme } from '@/kit/theme/useAppTheme';
import { useAppSelector } from '@/store/hooks';

/** Reminds a support agent that they are viewing a customer's account read-only. */
export function SupportViewBanner() {
  const { colors } = useAppTheme();
  const supportView = useAppSelector((state) => state.auth.supportView);
  if (!supportView) return null;
  // The separator belongs to this optional part, so no stray dot is left without a reference. A
  // `ticketRef` of "A1" gives "Read-only support view · ticket A1 — nothing can be changed…".
  const ticket = supportView.ticketRef ? ` · ticket ${supportView.ticketRef}` : '';
  return (
    <View style={[styles.bar, { backgroundColor: colors.cta }]}>
      <Icon name="eye-outline" size={15} color={colors.onCta} />
      <AppText numberOfLines={2} family="poppins" weight="semiBold" size={11.5} color="onCta" style={styles.text}>
        {`Read-only support view${ticket} — nothing can be changed, and the customer has been told.`}
      </AppText>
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
  text: { flexShrink: 1 },
});
