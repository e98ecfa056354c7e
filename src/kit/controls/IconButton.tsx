/*
 * Draws a round, pressable icon. Everything about the press, including the label, passes on to
 * `Touchable`, while the size, fill and icon are settled here.
 */
import { StyleSheet } from 'react-native';

import type { Paint } from '@/kit/theme/paint';
import { MIN_TOUCH, radius } from '@/kit/theme/tokens';
import { useAppTheme } from '@/kit/theme/useAppTheme';

import { Icon, type IconName } from './Icon';
import { Touchable, type TouchableProps } from './Touchable';

type Props = Omit<TouchableProps, 'children'> & {
  readonly icon: IconName;
  /**
   * Required, because the `Icon` inside gets no label and is hidden from screen readers.
   */
  readonly label: string;
  /** The side of the button; the icon takes half of it unless `iconSize` says otherwise. */
  readonly size?: number;
  readonly iconSize?: number;
  readonly color?: Paint;
  /** Draws a circle behind the icon. */
  readonly filled?: boolean;
};

export function IconButton({ icon, size = MIN_TOUCH, iconSize, color, filled, style, ...touch }: Props) {
  const { colors } = useAppTheme();
  // The caller's `style` comes after this frame and can override it, but the icon still follows
  // `size`: 40 gives an icon of 20.
  const frame = { width: size, height: size, backgroundColor: filled ? colors.cardSurface : undefined };
  return (
    <Touchable {...touch} style={[styles.button, frame, style]}>
      <Icon name={icon} size={iconSize ?? size / 2} color={color} />
    </Touchable>
  );
}

const styles = StyleSheet.create({
  button: { alignItems: 'center', justifyContent: 'center', borderRadius: radius.round },
});
