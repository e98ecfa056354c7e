import { Component, type ErrorInfo, type ReactNode } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';

import { appFonts } from '@/kit/theme/appFonts';
import { publicTheme } from '@/kit/theme/themes';
import { crashReporter } from '@/platform/crashReporter';

type Props = { readonly children: ReactNode };
type State = { readonly error: Error | null };

/** Stands outside the store and the theme, so that a fault in either still leaves a way on. */
export class ErrorBoundary extends Component<Props, State> {
  override state: State = { error: null };

  static getDerivedStateFromError(error: Error): State {
    return { error };
  }

  override componentDidCatch(error: Error, { componentStack }: ErrorInfo): void {
    try {
      crashReporter.recordCustomEvent('AppRenderError', 'Render Error', {
        errorMessage: error.message,
        stack: error.stack || 'No stack',
        componentStack: componentStack || 'No component stack',
      });
    } catch {
      // The player must still get the screen below.
    }
  }

  override render() {
    return this.state.error ? <CrashScreen onRetry={() => this.setState({ error: null })} /> : this.props.children;
  }
}

function CrashScreen({ onRetry }: { readonly onRetry: () => void }) {
  return (
    <View style={styles.page}>
      <Text accessibilityRole="header" style={styles.title}>
        Something went wrong
      </Text>
      <Text style={styles.text}>
        The app hit an unexpected error. You can try again — if it keeps happening, please contact support.
      </Text>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel="Try again"
        onPress={onRetry}
        style={({ pressed }) => [styles.button, pressed && styles.pressed]}
      >
        <Text style={styles.label}>Try again</Text>
      </Pressable>
    </View>
  );
}

const { colors } = publicTheme;

const styles = StyleSheet.create({
  page: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    padding: 28,
    gap: 12,
    backgroundColor: colors.background,
  },
  title: { fontFamily: appFonts.lexend.bold, fontSize: 22, textAlign: 'center', color: colors.onBackground },
  text: {
    maxWidth: 420,
    fontFamily: appFonts.lexend.regular,
    fontSize: 15,
    lineHeight: 22,
    textAlign: 'center',
    color: colors.mutedText,
  },
  button: {
    minHeight: 48,
    marginTop: 12,
    paddingHorizontal: 28,
    borderRadius: 14,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: colors.primary,
  },
  pressed: { opacity: 0.85 },
  label: { fontFamily: appFonts.lexend.semiBold, fontSize: 16, color: colors.onPrimary },
});
