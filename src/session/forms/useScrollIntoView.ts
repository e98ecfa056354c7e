import { createContext, useContext } from 'react';
import type { View } from 'react-native';

type ScrollIntoView = (view: View | null) => void;

export const ScrollIntoViewContext = createContext<ScrollIntoView>(() => undefined);

/** Scrolls the signed-out frame until a field is near its top, so that what opens under the field can be seen. */
export function useScrollIntoView(): ScrollIntoView {
  return useContext(ScrollIntoViewContext);
}
