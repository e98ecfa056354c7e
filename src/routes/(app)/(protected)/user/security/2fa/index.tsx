import { ComingSoon } from '@/shell/frame/ComingSoon';

export default function TwoFactorHubRoute() {
  return <ComingSoon title="Two-factor authentication" picture="safety" />;
}
