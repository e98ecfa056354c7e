import { useSafeAreaInsets, type EdgeInsets } from 'react-native-safe-area-context';

/** Safe-area insets for a game: it fills the screen and avoids only the system bar at the bottom. */
export function useContentInsets(): EdgeInsets {
  const { bottom } = useSafeAreaInsets();
  return { top: 0, left: 0, right: 0, bottom };
}
