import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { OfflineBanner } from '@/notifications/network/OfflineBanner';
import { PwaUpdatePrompt } from '@/notifications/updates/PwaUpdatePrompt';

import { AuthContainerView } from './AuthContainerView';

/** Everything around a signed-out screen. */
export function SignedOutFrame({ children }: { readonly children: ReactNode }) {
  return (
    <View style={styles.page}>
      <OfflineBanner inline />
      <AuthContainerView>{children}</AuthContainerView>
      <PwaUpdatePrompt />
    </View>
  );
}

const styles = StyleSheet.create({ page: { flex: 1, alignSelf: 'stretch' } });
