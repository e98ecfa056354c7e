import { ComingSoon } from '@/shell/frame/ComingSoon';

export default function SecurityChangePasswordRoute() {
  return <ComingSoon title="Change password" picture="safety" />;
}
