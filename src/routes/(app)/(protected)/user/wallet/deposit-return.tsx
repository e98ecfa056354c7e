import { DepositReturnScreen } from '@/wallet/deposit/DepositReturnScreen';

export default function DepositReturnRoute() {
  return <DepositReturnScreen />;
}
