import { TwoFactorHubScreen } from '@/security/two-factor/TwoFactorHubScreen';

export default function TwoFactorHubRoute() {
  return <TwoFactorHubScreen />;
}
