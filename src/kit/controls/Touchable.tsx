import { useState, type ReactNode, type Ref } from 'react';
import {
  Pressable,
  type Insets,
  type LayoutChangeEvent,
  type PressableProps,
  type Role,
  type StyleProp,
  type View,
  type ViewStyle,
} from 'react-native';

import { MIN_TOUCH } from '@/kit/theme/tokens';

export type TouchableProps = Omit<PressableProps, 'style' | 'children' | 'onPress' | 'role' | 'disabled'> & {
  /** Called without the press event, so a function with optional arguments can be passed as it is. */
  readonly onPress?: () => unknown;
  /** What screen readers say. Leave it out only when the text inside says it. */
  readonly label?: string;
  readonly role?: Role;
  /** The state of a tab, a radio, a checkbox, a switch or a toggle button. */
  readonly selected?: boolean;
  readonly disabled?: boolean;
  /** False when the control shows by itself that it is disabled. */
  readonly dims?: boolean;
  /** Ignores presses like `disabled`, but is not dimmed. */
  readonly busy?: boolean;
  readonly style?: StyleProp<ViewStyle>;
  readonly children?: ReactNode;
  readonly ref?: Ref<View>;
};

const PRESSED = { opacity: 0.7 } as const;
const DISABLED = { opacity: 0.45 } as const;

/** Anything that can be pressed. However small it is drawn, it takes touches over at least 44 points each way. */
export function Touchable({
  onPress,
  label,
  role = 'button',
  selected,
  disabled = false,
  dims = true,
  busy = false,
  style,
  hitSlop,
  onLayout,
  ...pressable
}: TouchableProps) {
  const [slop, setSlop] = useState<Insets>();

  function measure(event: LayoutChangeEvent) {
    const { width, height } = event.nativeEvent.layout;
    const x = Math.max(0, Math.ceil((MIN_TOUCH - width) / 2));
    const y = Math.max(0, Math.ceil((MIN_TOUCH - height) / 2));
    if (x !== (slop?.left ?? 0) || y !== (slop?.top ?? 0)) setSlop({ left: x, right: x, top: y, bottom: y });
    onLayout?.(event);
  }

  return (
    <Pressable
      role={role}
      aria-label={label}
      aria-busy={busy || undefined}
      {...selectionState(role, selected)}
      hitSlop={hitSlop ?? slop}
      {...pressable}
      disabled={disabled || busy}
      // A caller's own touch area needs no measuring, which would render a button again for each frame that resizes it.
      onLayout={hitSlop === undefined ? measure : onLayout}
      onPress={() => void onPress?.()}
      style={({ pressed }) => [style, pressed && PRESSED, disabled && dims && DISABLED]}
    />
  );
}

/** The ARIA state that means "on" for a role. A button needs `aria-pressed` in a browser and `selected` on a phone. */
export function selectionState(role: Role, selected: boolean | undefined) {
  if (selected === undefined) return undefined;
  if (role === 'radio' || role === 'checkbox' || role === 'switch') return { 'aria-checked': selected };
  if (role === 'tab' || role === 'option') return { 'aria-selected': selected };
  return { accessibilityState: { selected }, 'aria-pressed': role === 'button' ? selected : undefined };
}
