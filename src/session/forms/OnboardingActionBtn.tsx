import { StyleSheet, View } from 'react-native';
import type { ButtonProps } from 'react-native-paper';

import { APP_MAX_SCREEN_WIDTH } from '@/core/constants';
import { AppButton } from '@/kit/controls/AppButton';
import { appFonts } from '@/kit/theme/appFonts';

type Props = Omit<ButtonProps, 'children' | 'mode'> & { readonly label: string };

/** The main button at the foot of a signed-out form. */
export function OnboardingActionBtn({ label, labelStyle, style, contentStyle, disabled = false, ...button }: Props) {
  return (
    <View style={styles.holder}>
      <AppButton
        {...button}
        mode="contained"
        disabled={disabled}
        style={[styles.button, style]}
        contentStyle={[styles.content, contentStyle]}
        labelStyle={[styles.label, labelStyle]}
      >
        {label}
      </AppButton>
    </View>
  );
}

const styles = StyleSheet.create({
  holder: {
    width: '100%',
    maxWidth: APP_MAX_SCREEN_WIDTH,
    alignSelf: 'center',
    marginTop: 8,
    paddingHorizontal: StyleSheet.hairlineWidth,
  },
  button: { width: '100%', borderRadius: 27 },
  content: { minHeight: 54 },
  label: { fontFamily: appFonts.inter.extraBold, fontSize: 17 },
});
