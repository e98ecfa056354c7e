import { useSafeAreaInsets, type EdgeInsets } from 'react-native-safe-area-context';

/** A game fills the screen to its edges; only the system's bar at the foot keeps its place. */
export function useContentInsets(): EdgeInsets {
  const { bottom } = useSafeAreaInsets();
  return { top: 0, left: 0, right: 0, bottom };
}
