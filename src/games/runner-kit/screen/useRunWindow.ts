import { useWindowDimensions } from 'react-native';

export type Size = { readonly width: number; readonly height: number };

const MIN_WIDTH = 320;
/** The size to assume while the platform reports none. A short window, as in landscape, keeps its real height. */
const UNKNOWN = { width: 360, height: 640 } as const;

/** The size that a runner's screen is laid out for. */
export function useRunWindow(): Size {
  const { width, height } = useWindowDimensions();
  return { width: Math.max(MIN_WIDTH, width || UNKNOWN.width), height: height || UNKNOWN.height };
}
