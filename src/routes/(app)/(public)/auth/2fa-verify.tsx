import { ComingSoon } from '@/shell/frame/ComingSoon';

export default function TwoFactorVerifyRoute() {
  return <ComingSoon title="Two-factor sign-in" />;
}
