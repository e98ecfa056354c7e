/*
 * Draws a badge and a heading in a dialog and sets the caller's text and buttons beneath them.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { AppText } from '@/kit/controls/AppText';
import type { IconName } from '@/kit/controls/Icon';
import { IconBadge } from '@/kit/controls/IconBadge';
import { Dialog } from '@/kit/messages/Dialog';
import { space } from '@/kit/theme/tokens';

type Props = { readonly icon: IconName; readonly title: string; readonly children: ReactNode };

/** The frame of both update prompts. It lies above every banner, and only its own buttons close it. */
export function UpdateCard({ icon, title, children }: Props) {
  // `visible` is constant: the card closes when its parent stops rendering it. `Dialog` gets the
  // title as well, but hidden, since the heading below the badge already shows it.
  return (
    <Dialog visible title={title} hideTitle maxWidth={380}>
      <View role="alert" aria-live="polite" style={styles.head}>
        <IconBadge icon={icon} size={64} round />
        <AppText variant="heading" header center>
          {title}
        </AppText>
      </View>
      {children}
    </Dialog>
  );
}

const styles = StyleSheet.create({ head: { alignItems: 'center', gap: space.md } });
