import { useState, useSyncExternalStore, type ReactNode } from 'react';
import { Keyboard, View, type StyleProp, type ViewStyle } from 'react-native';

type Props = {
  /** The height of what stands above the view's parent, such as the status bar. */
  readonly topOffset?: number;
  readonly style?: StyleProp<ViewStyle>;
  readonly children?: ReactNode;
};

/**
 * Keeps its content above the on-screen keyboard. `KeyboardAvoidingView` ignores a keyboard that was up before the view
 * appeared, because the phone only reports changes.
 */
export function AboveKeyboard({ topOffset = 0, style, children }: Props) {
  const keyboardTop = useSyncExternalStore(subscribe, readKeyboardTop);
  const [bottom, setBottom] = useState(0);
  return (
    <View
      style={[style, { paddingBottom: Math.max(0, topOffset + bottom - keyboardTop) }]}
      onLayout={({ nativeEvent: { layout } }) => setBottom(layout.y + layout.height)}
    >
      {children}
    </View>
  );
}

function subscribe(onChange: () => void): () => void {
  const listeners = [
    Keyboard.addListener('keyboardDidShow', onChange),
    Keyboard.addListener('keyboardDidHide', onChange),
  ];
  return () => listeners.forEach((listener) => listener.remove());
}

/** Measured from the top of the display. A browser reports no keyboard and has no `metrics`. */
function readKeyboardTop(): number {
  return (Keyboard.isVisible() && Keyboard.metrics()?.screenY) || Infinity;
}
