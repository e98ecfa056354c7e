import type { ViewStyle } from 'react-native';

// A phone's scroll view snaps through its `snapToInterval`, and needs no style for it.

export function webSnapTrack(_axis: 'x' | 'y', _inset: number): ViewStyle | null {
  return null;
}

export function webSnapItem(_stop?: boolean): ViewStyle | null {
  return null;
}
