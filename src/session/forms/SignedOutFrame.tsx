import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { OfflineBanner } from '@/notifications/network/OfflineBanner';
import { PwaUpdatePrompt } from '@/notifications/updates/PwaUpdatePrompt';

import { AuthContainerView } from './AuthContainerView';

/** The offline banner and the scrolling frame around every signed-out screen. */
export function SignedOutFrame({ children }: { readonly children: ReactNode }) {
  return (
    <View style={styles.page}>
      <OfflineBanner />
      <AuthContainerView>{children}</AuthContainerView>
      <PwaUpdatePrompt />
    </View>
  );
}

const styles = StyleSheet.create({ page: { flex: 1, alignSelf: 'stretch' } });
