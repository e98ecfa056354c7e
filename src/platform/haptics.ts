import { impactAsync, ImpactFeedbackStyle, notificationAsync, NotificationFeedbackType } from 'expo-haptics';

const STYLES = {
  light: ImpactFeedbackStyle.Light,
  medium: ImpactFeedbackStyle.Medium,
  heavy: ImpactFeedbackStyle.Heavy,
} as const;

/** A short haptic impact. Does nothing on a phone without haptics. */
export function haptic(strength: keyof typeof STYLES): void {
  impactAsync(STYLES[strength]).catch(() => undefined);
}

/** The system's success haptic. */
export function successHaptic(): void {
  notificationAsync(NotificationFeedbackType.Success).catch(() => undefined);
}
