import { router } from 'expo-router';

import { getCurrencySymbol } from '@/core/money/currencies';
import { Alert } from '@/kit/messages/Alert';
import type { PaymentError } from '@/wallet/paymentError';

/** Explains the cap on withdrawals before identity verification. `onClosed` runs however the alert ends. */
export function showIdentityPrompt(failure: PaymentError, currency: string, onClosed: () => void): void {
  const capMinor = failure.kyc_cap_minor ?? 0;
  const cap =
    capMinor > 0 ? getCurrencySymbol(currency) + Math.round(capMinor / 100).toLocaleString('en-US') : 'the limit';
  const { title, message, no, yes } =
    failure.kyc_status === 'PENDING' || failure.kyc_status === 'IN_REVIEW'
      ? {
          title: 'Verification under review',
          message: `You have withdrawn up to ${cap}, the limit before verification. Your identity check is being reviewed. As soon as it is approved you can withdraw this amount.`,
          no: 'OK',
          yes: 'View status',
        }
      : {
          title: 'Verify your identity to withdraw',
          message: `Withdrawals are limited to ${cap} until your identity is verified. It takes a few minutes. Once it is approved you can withdraw this amount.`,
          no: 'Not now',
          yes: 'Verify now',
        };

  function verify() {
    router.push('/user/account/verify-identity');
    onClosed();
  }

  Alert.alert(
    title,
    message,
    [
      { text: no, style: 'cancel', onPress: onClosed },
      { text: yes, onPress: verify },
    ],
    { onDismiss: onClosed },
  );
}
