import { StyleSheet } from 'react-native';
import { Button, type ButtonProps } from 'react-native-paper';

import { appFonts } from '@/kit/theme/appFonts';

/** The component library's button in the app's font, at least 48 points high. */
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
