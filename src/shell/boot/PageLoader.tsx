import { ActivityIndicator, StyleSheet, View } from 'react-native';
import Animated, { FadeIn } from 'react-native-reanimated';

import { PAGE_LOADER_SIZE } from '@/core/constants';
import { publicTheme } from '@/kit/theme/themes';

/** The colour of every boot screen until a theme applies. */
export const BOOT_BACKGROUND = '#261863';

/** The spinner appears only after this long, so a quick start never shows it. */
const PATIENCE_MS = 600;

export function PageLoader() {
  return (
    <View style={styles.page}>
      <Animated.View entering={FadeIn.delay(PATIENCE_MS)}>
        <ActivityIndicator
          size={PAGE_LOADER_SIZE}
          color={publicTheme.colors.onBackground}
          accessibilityLabel="Loading"
        />
      </Animated.View>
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
