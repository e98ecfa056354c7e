import { useWindowDimensions } from 'react-native';

import { shapedScene } from './gameArt';

/** The address of a scene that follows the window as it turns. */
export function useSceneArt(name: string): string | null {
  const { width, height } = useWindowDimensions();
  return shapedScene(name, width > height);
}
