import { LinearGradient } from 'expo-linear-gradient';
import type { ReactNode } from 'react';
import { StyleSheet, type StyleProp, type ViewStyle } from 'react-native';

import { useAppTheme } from '@/kit/theme/useAppTheme';

type Props = { readonly children?: ReactNode; readonly style?: StyleProp<ViewStyle> };

export function AuthGradientBackground({ children, style }: Props) {
  const { gradients } = useAppTheme();
  return (
    <LinearGradient colors={gradients.authBackdrop} style={[styles.fill, style]}>
      {children}
    </LinearGradient>
  );
}

const styles = StyleSheet.create({ fill: { flex: 1, alignSelf: 'stretch' } });
