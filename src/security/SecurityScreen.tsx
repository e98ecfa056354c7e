import type { Href } from 'expo-router';
import { useContext, type ReactNode } from 'react';
import { StyleSheet } from 'react-native';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';

import { AppText } from '@/kit/controls/AppText';
import { AppTitleHeader } from '@/kit/controls/AppTitleHeader';
import { Screen } from '@/kit/controls/Screen';
import { ErrorBanner } from '@/kit/messages/ErrorBanner';
import { space } from '@/kit/theme/tokens';

type Props = {
  readonly title: string;
  /** Where back leads when there is no history. Without it there is no back arrow. */
  readonly fallbackHref?: Href;
  readonly error: string | null | undefined;
  readonly onClearError: () => void;
  /** The small print at the foot. */
  readonly note: string;
  readonly children: ReactNode;
};

/** The frame of the security forms. The banner stands above the scroll, so a button far down can't hide its error. */
export function SecurityScreen({ title, fallbackHref, error, onClearError, note, children }: Props) {
  // The forced password change has no tab bar to keep its foot above the system's buttons.
  const bottomInset = useContext(SafeAreaInsetsContext)?.bottom ?? 0;
  return (
    <Screen
      title={title}
      fallbackHref={fallbackHref}
      header={fallbackHref ? undefined : <AppTitleHeader title={title} />}
      toolbar={error ? <ErrorBanner error={error} onRetry={onClearError} /> : null}
      narrow
      scroll
      contentStyle={[styles.content, { paddingBottom: space.xl + bottomInset }]}
    >
      {children}
      <AppText variant="caption" muted center>
        {note}
      </AppText>
    </Screen>
  );
}

const styles = StyleSheet.create({
  content: { gap: space.lg },
});
