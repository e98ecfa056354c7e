import { DepositScreen } from '@/wallet/deposit/DepositScreen';

export default function DepositRoute() {
  return <DepositScreen />;
}
