import { EditProfileScreen } from '@/account/edit/EditProfileScreen';

export default function AccountEditRoute() {
  return <EditProfileScreen />;
}
