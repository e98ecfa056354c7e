import { LoginAndPinScreen } from '@/security/settings/LoginAndPinScreen';

export default function SecurityIndexRoute() {
  return <LoginAndPinScreen />;
}
