import { useWindowDimensions } from 'react-native';

/** Much wider than high, and too low for a board between the HUD and the controls. */
const TURNED = { widthToHeight: 4 / 3, lowerThan: 520 } as const;

/**
 * Whether the phone is held in landscape: the HUD and the controls then stand at the sides of the board. A split screen
 * can be just as low, but has no room at the sides.
 */
export function useIsTurned(): boolean {
  const { width, height } = useWindowDimensions();
  return height < TURNED.lowerThan && width > TURNED.widthToHeight * height;
}
