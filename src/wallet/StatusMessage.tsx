import type { ReactNode } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';

import { AppText } from '@/kit/controls/AppText';
import { useIsInFront } from '@/kit/data/useIsInFront';
import { useDoubleTapShield } from '@/kit/messages/DoubleTapShield';
import { space } from '@/kit/theme/tokens';
import { useAppTheme } from '@/kit/theme/useAppTheme';

type Props = {
  /** Stands above the title; a spinner when there is none. */
  readonly mark?: ReactNode;
  readonly title: string;
  readonly text?: string;
  /** Notes under the text. */
  readonly children?: ReactNode;
};

/** Fills its screen with the state of a payment: on its way, arrived, or still unknown. */
export function StatusMessage({ mark, title, text, children }: Props) {
  const { colors } = useAppTheme();
  // The second tap of a double tap on the button below a result would press what the first one has opened.
  useDoubleTapShield(useIsInFront());
  return (
    <View aria-live="polite" style={styles.message}>
      <View style={styles.mark}>{mark ?? <ActivityIndicator aria-hidden size="large" color={colors.accent} />}</View>
      <AppText variant="title" size={20} header center>
        {title}
      </AppText>
      {text ? (
        <AppText muted center>
          {text}
        </AppText>
      ) : null}
      {children ? <View style={styles.notes}>{children}</View> : null}
    </View>
  );
}

const styles = StyleSheet.create({
  message: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', gap: space.sm, padding: space.xl },
  notes: { width: '100%', maxWidth: 420, gap: space.md, marginTop: space.md },
  mark: { marginBottom: space.sm },
});
