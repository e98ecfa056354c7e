/*
 * Lays out one block of settings: a heading, the controls passed as children, and a hint if there
 * is one.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { AppText } from '@/kit/controls/AppText';
import { space } from '@/kit/theme/tokens';

type Props = {
  readonly title: string;
  /** Small print under the controls. */
  readonly hint?: string;
  readonly children: ReactNode;
};

export function SettingsSection({ title, hint, children }: Props) {
  // An empty `hint` counts as none and adds no child, so no gap is left under the controls.
  return (
    <View style={styles.section}>
      <AppText variant="overline" header muted style={styles.inset}>
        {title}
      </AppText>
      {children}
      {hint ? (
        <AppText variant="caption" muted style={styles.inset}>
          {hint}
        </AppText>
      ) : null}
    </View>
  );
}

/**
 * Only the title and the hint are inset; the children keep the section's full width.
 */
const styles = StyleSheet.create({
  section: { gap: space.sm, marginBottom: space.md },
  inset: { paddingHorizontal: space.xs },
});
