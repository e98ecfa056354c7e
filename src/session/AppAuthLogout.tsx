import { StyleSheet, View } from 'react-native';

import { AppButton } from '@/kit/controls/AppButton';

import { useSignOut } from './useSignOut';

export function AppAuthLogout() {
  const signOut = useSignOut();
  return (
    <View style={styles.row}>
      <AppButton mode="contained" icon="logout" onPress={() => void signOut()} style={styles.button}>
        Sign Out
      </AppButton>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { width: '100%', alignItems: 'center', marginTop: 40 },
  button: { width: '85%' },
});
