import { ComingSoon } from '@/shell/frame/ComingSoon';

export default function TwoFactorSetupRoute() {
  return <ComingSoon title="Set up two-factor authentication" picture="safety" />;
}
