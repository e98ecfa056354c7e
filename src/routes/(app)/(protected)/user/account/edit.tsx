/*
 * Connects the account's edit route to `EditProfileScreen`, passing no props.
 */
import { laterScreen } from '@/shell/later/laterScreen';

const EditProfileScreen = laterScreen((screens) => screens.EditProfileScreen);

export default function AccountEditRoute() {
  return <EditProfileScreen />;
}
