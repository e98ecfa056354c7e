import { StyleSheet } from 'react-native';

import { AppText } from '@/kit/controls/AppText';

/** A key or code that is copied by hand, in a font that tells its characters apart. */
export function SecretText({ children }: { readonly children: string }) {
  return (
    <AppText selectable style={styles.secret}>
      {children}
    </AppText>
  );
}

const styles = StyleSheet.create({ secret: { flex: 1, minWidth: 0, fontFamily: 'monospace', letterSpacing: 1 } });
