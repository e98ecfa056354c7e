/*
 * Asks before a destructive step; onPress runs on the confirming button, never on Cancel.
 */
import { Alert } from '@/kit/messages/Alert';

export function askFirst(title: string, question: string, yes: string, onPress: () => void): void {
  Alert.alert(title, question, [
    { text: 'Cancel', style: 'cancel' },
    { text: yes, style: 'destructive', onPress },
  ]);
}
