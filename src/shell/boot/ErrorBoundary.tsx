/*
 * Replaces its children with a fallback screen when one of them throws while rendering, and
 * reports the error. React first asks for the new state, which switches the render to the
 * fallback, and sends the error to the reporting method once that result is committed. The button
 * clears the error, which is the only state here, and so mounts the children again. The colours
 * used here come from an imported theme instead of a hook, so they need no provider above.
 */
import { Component, type ErrorInfo, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { AppText } from '@/kit/controls/AppText';
import { Touchable } from '@/kit/controls/Touchable';
import { publicTheme } from '@/kit/theme/themes';
import { crashReporter } from '@/platform/crashReporter';

type Props = { readonly children: ReactNode };
type State = { readonly error: Error | null };

/** Catches render errors. It sits outside the store and theme providers, so it also works when one of them throws. */
export class ErrorBoundary extends Component<Props, State> {
  /**
   * `null` stands for no error and lets the children render.
   */
  override state: State = { error: null };

  /**
   * React calls this during the render phase, so it must stay free of side effects. The report
   * waits for `componentDidCatch`.
   */
  static getDerivedStateFromError(error: Error): State {
    return { error };
  }

  override componentDidCatch(error: Error, { componentStack }: ErrorInfo): void {
    try {
      // The `||` fallbacks below also replace empty strings, which `??` would let through: a stack
      // of '' is reported as 'No stack'.
      crashReporter.recordCustomEvent('AppRenderError', 'Render Error', {
        errorMessage: error.message,
        stack: error.stack || 'No stack',
        componentStack: componentStack || 'No component stack',
      });
    } catch {
      // A failed report must not prevent the fallback screen.
    }
  }

  override render() {
    // The failed children were unmounted, so a retry mounts them with fresh state. If they throw
    // again, the fallback returns and a further report is sent.
    return this.state.error ? <CrashScreen onRetry={() => this.setState({ error: null })} /> : this.props.children;
  }
}

function CrashScreen({ onRetry }: { readonly onRetry: () => void }) {
  return (
    <View style={styles.page}>
      <AppText header weight="bold" size={22} center color={colors.onBackground}>
        Something went wrong
      </AppText>
      <AppText size={15} center color={colors.mutedText} style={styles.text}>
        The app hit an unexpected error. You can try again — if it keeps happening, please contact support.
      </AppText>
      <Touchable label="Try again" onPress={onRetry} style={styles.button}>
        <AppText weight="semiBold" size={16} color={colors.onPrimary}>
          Try again
        </AppText>
      </Touchable>
    </View>
  );
}

/**
 * This must stay above the styles, which read `colors` as soon as the module is evaluated.
 * `CrashScreen` can stand earlier because it reads them only when it renders.
 */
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
  text: { maxWidth: 420 },
  button: {
    minHeight: 48,
    marginTop: 12,
    paddingHorizontal: 28,
    borderRadius: 14,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: colors.primary,
  },
});
