/*
 * Shows a centred button that runs the function from useSignOut; void discards its result.
 */
import { StyleSheet, View } from 'react-native';

import { AppButton } from '@/kit/controls/AppButton';
import { Icon } from '@/kit/controls/Icon';

import { useSignOut } from './useSignOut';

/**
 * Defined outside the component, so it stays the same function between renders; the button
 * supplies the color.
 */
const logoutIcon = ({ color }: { readonly color: string }) => <Icon name="log-out-outline" color={color} />;

export function AppAuthLogout() {
  const signOut = useSignOut();
  return (
    <View style={styles.row}>
      <AppButton mode="contained" icon={logoutIcon} onPress={() => void signOut()} style={styles.button}>
        Sign Out
      </AppButton>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { width: '100%', alignItems: 'center', marginTop: 40 },
  button: { width: '85%' },
});
