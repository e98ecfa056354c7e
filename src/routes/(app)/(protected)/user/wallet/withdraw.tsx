import { WithdrawScreen } from '@/wallet/withdraw/WithdrawScreen';

export default function WithdrawRoute() {
  return <WithdrawScreen />;
}
