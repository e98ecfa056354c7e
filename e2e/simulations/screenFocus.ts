/** A screen's navigator, which tells it when it loses the focus and gets it back. */
export function createScreenFocus() {
  const listeners = { focus: new Set<() => void>(), blur: new Set<() => void>() };
  let isFocused = true;
  return {
    navigation: {
      isFocused: () => isFocused,
      addListener(event: keyof typeof listeners, listener: () => void) {
        listeners[event].add(listener);
        return () => listeners[event].delete(listener);
      },
    },
    set(next: boolean): void {
      if (next === isFocused) return;
      isFocused = next;
      [...listeners[next ? 'focus' : 'blur']].forEach((listener) => listener());
    },
  };
}
