/*
 * Shows a message through React Native's `Alert`.
 */
import { Alert } from 'react-native';

type NativeButton = { text?: string; onPress?: () => void; style?: 'default' | 'cancel' | 'destructive' };
type NativeOptions = { cancelable?: boolean; onDismiss?: () => void };

/** The system's own dialog. */
export function nativeAlert(
  title: string,
  message?: string,
  buttons?: readonly NativeButton[],
  options?: NativeOptions,
): void {
  // Copied because `Alert.alert` takes a mutable array; missing buttons stay undefined, which
  // gives the default button.
  Alert.alert(title, message, buttons && [...buttons], options);
}
