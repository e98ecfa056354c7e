/*
 * Connects the account's delete route to `DeleteAccountScreen`, passing no props.
 */
import { laterScreen } from '@/shell/later/laterScreen';

const DeleteAccountScreen = laterScreen((screens) => screens.DeleteAccountScreen);

export default function AccountDeleteRoute() {
  return <DeleteAccountScreen />;
}
