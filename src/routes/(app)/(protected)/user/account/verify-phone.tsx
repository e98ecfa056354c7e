import { ComingSoon } from '@/shell/frame/ComingSoon';

export default function AccountVerifyPhoneRoute() {
  return <ComingSoon title="Verify phone" picture="safety" />;
}
