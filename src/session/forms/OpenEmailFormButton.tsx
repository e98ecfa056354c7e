import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { StyleSheet } from 'react-native';

import { AppText } from '@/kit/controls/AppText';
import { Touchable } from '@/kit/controls/Touchable';
import { useAppTheme } from '@/kit/theme/useAppTheme';

type Props = { readonly text: string; readonly onPress: () => void };

/** Opens the e-mail form in its place. */
export function OpenEmailFormButton({ text, onPress }: Props) {
  const { colors } = useAppTheme();
  return (
    <Touchable
      label={text.replace('Email', 'email')}
      onPress={onPress}
      style={[styles.button, { borderColor: colors.accent }]}
    >
      <MaterialCommunityIcons aria-hidden name="email-outline" size={22} color={colors.onBackground} />
      <AppText weight="semiBold" size={16}>
        {text}
      </AppText>
    </Touchable>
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
});
