import { StyleSheet, View } from 'react-native';
import { type ComposedGesture, GestureDetector, type PanGesture } from 'react-native-gesture-handler';

/** The whole screen as a game's control: above its scene and below its HUD. */
export function TouchLayer({ gesture }: { readonly gesture: ComposedGesture | PanGesture }) {
  return (
    <GestureDetector gesture={gesture}>
      <View collapsable={false} style={StyleSheet.absoluteFill} />
    </GestureDetector>
  );
}
