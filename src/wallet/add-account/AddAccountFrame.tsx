/*
 * Gives both steps the same page: the title, progress bars and error banner stay in the header and
 * toolbar of Screen, and the step's own content goes into the scrolling part. It keeps no state,
 * so the step number, error and callbacks come from the caller.
 */
import type { ReactNode, Ref } from 'react';
import { type ScrollView, StyleSheet, View } from 'react-native';

import { BackHeader } from '@/kit/controls/BackHeader';
import { Row } from '@/kit/controls/Row';
import { Screen } from '@/kit/controls/Screen';
import { ErrorBanner } from '@/kit/messages/ErrorBanner';
import { space } from '@/kit/theme/tokens';
import { useAppTheme } from '@/kit/theme/useAppTheme';
import { PAYOUT_ACCOUNTS_HREF } from '@/wallet/walletRoutes';

type Props = {
  readonly step: 1 | 2;
  readonly error?: string | null;
  /**
   * Also decides whether the banner can be dismissed: with a retry it cannot, without one it can.
   */
  readonly onRetry?: () => void;
  readonly onBack?: () => void;
  readonly scrollRef?: Ref<ScrollView>;
  readonly children: ReactNode;
};

/** The header, the two-bar stepper and the banner that every step of adding an account shows. */
export function AddAccountFrame({ step, error, onRetry, onBack, scrollRef, children }: Props) {
  const { colors } = useAppTheme();
  // A bar is coloured when its number is at most the step: step 1 fills the first bar, step 2
  // fills both.
  return (
    <Screen
      narrow
      header={<BackHeader title="Add payout account" fallbackHref={PAYOUT_ACCOUNTS_HREF} onBack={onBack} />}
      toolbar={
        <>
          <Row>
            {[1, 2].map((bar) => (
              <View
                key={bar}
                style={[styles.bar, { backgroundColor: bar <= step ? colors.primary : colors.cardBorder }]}
              />
            ))}
          </Row>
          <ErrorBanner error={error} onRetry={onRetry} dismissible={!onRetry} />
        </>
      }
      scroll
      scrollRef={scrollRef}
      contentStyle={styles.content}
    >
      {children}
    </Screen>
  );
}

const styles = StyleSheet.create({
  bar: { flex: 1, height: 4, borderRadius: 2 },
  content: { gap: space.lg, paddingTop: space.lg },
});
