import { VerifyPhoneScreen } from '@/account/phone/VerifyPhoneScreen';

export default function AccountVerifyPhoneRoute() {
  return <VerifyPhoneScreen />;
}
