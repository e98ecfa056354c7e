import { StaticAccountSetupScreen } from '@/wallet/static-account/StaticAccountSetupScreen';

export default function AccountNumberRoute() {
  return <StaticAccountSetupScreen />;
}
