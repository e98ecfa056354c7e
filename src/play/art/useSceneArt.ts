import { useWindowDimensions } from 'react-native';

import { shapedScene } from './gameArt';

/** The URL of a scene; it switches between the upright and the wide version as the window turns. */
export function useSceneArt(name: string): string | null {
  const { width, height } = useWindowDimensions();
  return shapedScene(name, width > height);
}
