/*
 * Centres a heading and a muted line of text in the space that its parent gives it, and offers no
 * button, so the way out must come from the screen around it.
 */
import { StyleSheet, Text, View } from 'react-native';

import { appFonts } from '@/kit/theme/appFonts';
import { useAppTheme } from '@/kit/theme/useAppTheme';

/** Says in an empty game room why there is no game. */
export function RoomNotice({ title, text }: { readonly title: string; readonly text: string }) {
  const { colors } = useAppTheme();
  return (
    <View style={styles.column}>
      <Text accessibilityRole="header" style={[styles.title, { color: colors.onBackground }]}>
        {title}
      </Text>
      <Text style={[styles.text, { color: colors.mutedText }]}>{text}</Text>
    </View>
  );
}

/**
 * Without `flex: 1` the column would be only as tall as its text, and the notice would sit at the
 * top.
 */
const styles = StyleSheet.create({
  column: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 8, padding: 24 },
  title: { fontFamily: appFonts.poppins.bold, fontSize: 24, textAlign: 'center' },
  text: { fontFamily: appFonts.poppins.regular, fontSize: 14, textAlign: 'center' },
});
