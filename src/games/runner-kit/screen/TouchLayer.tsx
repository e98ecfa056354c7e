import { StyleSheet, View } from 'react-native';
import { type ComposedGesture, GestureDetector, type PanGesture } from 'react-native-gesture-handler';

/** The whole scene or board as a game's control: above what is drawn and below its buttons. */
export function TouchLayer({ gesture }: { readonly gesture: ComposedGesture | PanGesture }) {
  return (
    <GestureDetector gesture={gesture}>
      <View collapsable={false} style={StyleSheet.absoluteFill} />
    </GestureDetector>
  );
}
