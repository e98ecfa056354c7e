import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { Pressable, StyleSheet, Text } from 'react-native';

import { appFonts } from '@/kit/theme/appFonts';
import { useAppTheme } from '@/kit/theme/useAppTheme';

type Props = { readonly text: string; readonly onPress: () => void };

/** Opens the e-mail form in its place. */
export function EmailRoadButton({ text, onPress }: Props) {
  const { colors } = useAppTheme();
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={text.replace('Email', 'email')}
      onPress={onPress}
      style={({ pressed }) => [styles.button, { borderColor: colors.accent }, pressed && styles.pressed]}
    >
      <MaterialCommunityIcons name="email-outline" size={22} color={colors.onBackground} />
      <Text style={[styles.text, { color: colors.onBackground }]}>{text}</Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  button: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 10,
    minHeight: 54,
    borderRadius: 27,
    borderWidth: 1.5,
  },
  pressed: { opacity: 0.6 },
  text: { fontFamily: appFonts.lexend.semiBold, fontSize: 16 },
});
