import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';

import { useAppTheme } from '@/kit/theme/useAppTheme';

import { ThumbButton } from './ThumbButton';

type Props = {
  /** The accessibility label. */
  readonly label: string;
  readonly onPress: () => void;
  readonly disabled?: boolean;
  readonly accent?: boolean;
  /** Sets the key's size. */
  readonly style: StyleProp<ViewStyle>;
  readonly children: ReactNode;
};

/** A key of an on-screen pad. It is nearly opaque, so it is readable over any scene, and it sinks while pressed. */
export function GameKey({ label, onPress, disabled = false, accent = false, style, children }: Props) {
  const { primary } = useAppTheme().colors;
  return (
    <ThumbButton
      actsOn="down"
      isDisabled={disabled}
      label={label}
      onPress={onPress}
      pressedStyle={styles.pressed}
      style={[styles.key, style, accent && { backgroundColor: primary, borderColor: '#9D6BFF' }]}
    >
      {children}
    </ThumbButton>
  );
}

const styles = StyleSheet.create({
  key: {
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderRadius: 14,
    borderColor: 'rgba(168,158,224,0.4)',
    backgroundColor: 'rgba(40,33,88,0.92)',
    boxShadow: '0 3px 0 rgba(6,4,24,0.55)',
  },
  pressed: { transform: [{ translateY: 2 }], boxShadow: '0 1px 0 rgba(6,4,24,0.55)' },
});
