import { ActivityIndicator, StyleSheet, View } from 'react-native';

import { PAGE_LOADER_SIZE } from '@/core/text/constants';
import { publicTheme } from '@/shell/kit/themes';

/** The colour of every boot screen until a theme applies. */
export const BOOT_BACKGROUND = '#261863';

export function PageLoader() {
  return (
    <View style={styles.page}>
      <ActivityIndicator size={PAGE_LOADER_SIZE} color={publicTheme.colors.onBackground} accessibilityLabel="Loading" />
    </View>
  );
}

const styles = StyleSheet.create({
  page: {
    flex: 1,
    alignSelf: 'stretch',
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: BOOT_BACKGROUND,
  },
});
