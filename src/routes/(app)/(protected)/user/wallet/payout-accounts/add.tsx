import { AddPayoutAccountScreen } from '@/wallet/add-account/AddPayoutAccountScreen';

export default function AddPayoutAccountRoute() {
  return <AddPayoutAccountScreen />;
}
