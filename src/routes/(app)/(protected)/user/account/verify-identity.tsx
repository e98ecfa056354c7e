import { ComingSoon } from '@/shell/frame/ComingSoon';

export default function AccountVerifyIdentityRoute() {
  return <ComingSoon title="Verify identity" picture="safety" />;
}
