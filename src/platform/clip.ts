import type { ViewStyle } from 'react-native';

/** Cuts off what sticks out of a view that must never scroll. */
export const CLIP: ViewStyle = { overflow: 'hidden' };
