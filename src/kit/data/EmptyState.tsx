/*
 * Draws a centred column: an icon badge, a heading, then the text, the caller's own nodes and a
 * stack of buttons, as far as they were given. It holds no state. Each entry of `actions` is
 * spread onto a `Button`, so a press goes straight to the caller's handler.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';

import { AppText } from '@/kit/controls/AppText';
import { Button, type ButtonProps } from '@/kit/controls/Button';
import type { IconName } from '@/kit/controls/Icon';
import { IconBadge } from '@/kit/controls/IconBadge';
import type { Paint } from '@/kit/theme/paint';
import { space } from '@/kit/theme/tokens';

type Props = {
  readonly icon: IconName;
  readonly iconColor?: Paint;
  readonly title: string;
  /**
   * Undefined, null and '' all leave the paragraph out.
   */
  readonly text?: string | null;
  /** What to do next. The first is drawn as the main button. */
  readonly actions?: readonly ButtonProps[];
  /** Further lines between the text and the buttons. */
  readonly children?: ReactNode;
  readonly style?: StyleProp<ViewStyle>;
};

/** Says why there is nothing to show, and what to do next. */
export function EmptyState({ icon, iconColor, title, text, actions = [], children, style }: Props) {
  // An action's own `variant` or `size` wins over the defaults, because it is spread after them.
  // Labels serve as React keys, so no two actions in a list may share one.
  return (
    <View style={[styles.empty, style]}>
      <IconBadge icon={icon} color={iconColor} size={64} round style={styles.icon} />
      <AppText variant="heading" header center>
        {title}
      </AppText>
      {text ? (
        <AppText muted center>
          {text}
        </AppText>
      ) : null}
      {children}
      {actions.length > 0 ? (
        <View style={styles.actions}>
          {actions.map((action, index) => (
            <Button key={action.label} size="medium" variant={index === 0 ? 'primary' : 'secondary'} {...action} />
          ))}
        </View>
      ) : null}
    </View>
  );
}

const styles = StyleSheet.create({
  empty: {
    width: '100%',
    maxWidth: 420,
    alignSelf: 'center',
    alignItems: 'center',
    gap: space.sm,
    paddingHorizontal: space.xl,
    paddingVertical: space.xxl,
  },
  icon: { marginBottom: space.sm },
  actions: { minWidth: 200, gap: space.sm, marginTop: space.md },
});
