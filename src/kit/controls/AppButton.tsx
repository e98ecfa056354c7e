import { StyleSheet } from 'react-native';
import { Button, type ButtonProps } from 'react-native-paper';

import { appFonts } from '@/kit/theme/appFonts';

/** The kit's button in the app's face, never lower than a thumb needs. */
export function AppButton({ children, contentStyle, labelStyle, ...rest }: ButtonProps) {
  return (
    <Button {...rest} contentStyle={[styles.content, contentStyle]} labelStyle={[styles.label, labelStyle]}>
      {children}
    </Button>
  );
}

const styles = StyleSheet.create({
  content: { minHeight: 48 },
  label: { fontFamily: appFonts.lexend.semiBold },
});
