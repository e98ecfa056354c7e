/*
 * Serves the route for adding a payout account; no props are passed.
 */
import { laterScreen } from '@/shell/later/laterScreen';

const AddPayoutAccountScreen = laterScreen((screens) => screens.AddPayoutAccountScreen);

export default function AddPayoutAccountRoute() {
  return <AddPayoutAccountScreen />;
}
