import { Dimensions, PixelRatio } from 'react-native';

/** The window's shorter side in layout points, for code outside components. */
export function shorterWindowSide(): number {
  const { width, height } = Dimensions.get('window');
  return Math.min(width, height);
}

export function windowWidth(): number {
  return Dimensions.get('window').width;
}

export function isWindowWide(): boolean {
  const { width, height } = Dimensions.get('window');
  return width > height;
}

/** Screen pixels in one layout unit. */
export function pixelRatio(): number {
  return PixelRatio.get();
}
