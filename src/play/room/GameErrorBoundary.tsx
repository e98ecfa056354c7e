/*
 * Wraps a game and replaces it with a spinner or an error card when rendering throws. React first
 * derives the error state, which swaps the children out, and then calls `componentDidCatch`, which
 * reports the error and may schedule a retry. A retry clears the error and raises the key, so the
 * game mounts afresh with none of its former state. Rendering and scheduling both ask `mayRetry`,
 * so the spinner appears just when a retry is due.
 */
import { Component, Fragment, type ErrorInfo, type ReactNode } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';

import { publicTheme } from '@/kit/theme/themes';
import { crashReporter } from '@/platform/crashReporter';
import { FrameFault } from '@/play/attempt/FrameFault';

import { GameErrorCard } from './GameErrorCard';

type Props = {
  readonly slug?: string;
  readonly onExit?: () => void;
  readonly children: ReactNode;
};

type State = {
  readonly error: Error | null;
  /** Changing this key remounts the game. */
  readonly resetKey: number;
  /**
   * Silent retries used so far: failures at 0 and 1 are retried, and one at 2 shows the card.
   */
  readonly autoRetries: number;
};

const MAX_AUTO_RETRIES = 2;
const RETRY_MS = 60;

/** Catches a game's render errors. It retries twice silently, then shows an error card. */
export class GameErrorBoundary extends Component<Props, State> {
  override state: State = { error: null, resetKey: 0, autoRetries: 0 };
  #timer: ReturnType<typeof setTimeout> | undefined;

  static getDerivedStateFromError(error: unknown): Partial<State> {
    // Wrapping other thrown values keeps null meaning "no error", even after `throw null`.
    return { error: error instanceof Error ? error : new Error(String(error)) };
  }

  override componentDidCatch(thrown: unknown, { componentStack }: ErrorInfo): void {
    const { message, stack } = thrown instanceof Error ? thrown : new Error(String(thrown));
    const { autoRetries } = this.state;
    crashReporter.recordCustomEvent('GameRenderError', 'Game Render Error', {
      slug: this.props.slug || 'unknown',
      errorMessage: message,
      stack: stack || 'No stack',
      componentStack: componentStack || 'No component stack',
      autoRetry: autoRetries,
    });
    if (mayRetry(thrown, autoRetries)) this.#timer = setTimeout(() => this.#retry(autoRetries + 1), RETRY_MS);
  }

  override componentWillUnmount(): void {
    // Without this, a retry could fire after the room has closed.
    clearTimeout(this.#timer);
  }

  #retry(autoRetries: number): void {
    clearTimeout(this.#timer);
    this.setState(({ resetKey }) => ({ error: null, resetKey: resetKey + 1, autoRetries }));
  }

  override render(): ReactNode {
    const { error, resetKey, autoRetries } = this.state;
    if (!error) return <Fragment key={resetKey}>{this.props.children}</Fragment>;
    // A retry from the card starts again at 0, which allows two more silent ones.
    if (!mayRetry(error, autoRetries))
      return <GameErrorCard onExit={this.props.onExit} onRetry={() => this.#retry(0)} />;
    return (
      <View style={styles.retrying}>
        <ActivityIndicator color={publicTheme.colors.primary} size="large" />
      </View>
    );
  }
}

/** An error during play is not retried silently: the player would lose seconds to a new countdown, unexplained. */
function mayRetry(error: unknown, autoRetries: number): boolean {
  return autoRetries < MAX_AUTO_RETRIES && !(error instanceof FrameFault);
}

const styles = StyleSheet.create({ retrying: { flex: 1, alignItems: 'center', justifyContent: 'center' } });
