import { impactAsync, ImpactFeedbackStyle, notificationAsync, NotificationFeedbackType } from 'expo-haptics';

const STYLES = {
  light: ImpactFeedbackStyle.Light,
  medium: ImpactFeedbackStyle.Medium,
  heavy: ImpactFeedbackStyle.Heavy,
} as const;

/** A short knock; a phone that has none stays still. */
export function haptic(strength: keyof typeof STYLES): void {
  impactAsync(STYLES[strength]).catch(() => undefined);
}

/** The phone's own pattern for something that went well. */
export function successHaptic(): void {
  notificationAsync(NotificationFeedbackType.Success).catch(() => undefined);
}
