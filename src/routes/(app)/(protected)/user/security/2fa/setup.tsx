import { TwoFactorSetupScreen } from '@/security/two-factor/TwoFactorSetupScreen';

export default function TwoFactorSetupRoute() {
  return <TwoFactorSetupScreen />;
}
