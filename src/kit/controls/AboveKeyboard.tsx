import { useLayoutEffect, useRef, useState, useSyncExternalStore, type ReactNode } from 'react';
import { Keyboard, View, type StyleProp, type ViewStyle } from 'react-native';

type Props = { readonly style?: StyleProp<ViewStyle>; readonly children?: ReactNode };

/**
 * Keeps its content above the on-screen keyboard, wherever it stands: bars may come and go above it. Nothing inside needs
 * to make room for the keyboard. `KeyboardAvoidingView` ignores a keyboard that was up before the view appeared, because
 * the phone only reports changes.
 */
export function AboveKeyboard({ style, children }: Props) {
  const keyboardTop = useSyncExternalStore(subscribe, readKeyboardTop);
  const view = useRef<View>(null);
  const [bottom, setBottom] = useState(0);

  function measure() {
    if (keyboardTop === Infinity) return;
    view.current?.measureInWindow((_x, y, _width, height) => setBottom(y + height));
  }

  useLayoutEffect(measure, [keyboardTop]);
  return (
    <View ref={view} style={[style, { paddingBottom: Math.max(0, bottom - keyboardTop) }]} onLayout={measure}>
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

/** Measured from the top of the window. A browser reports no keyboard and has no `metrics`. */
function readKeyboardTop(): number {
  return (Keyboard.isVisible() && Keyboard.metrics()?.screenY) || Infinity;
}
