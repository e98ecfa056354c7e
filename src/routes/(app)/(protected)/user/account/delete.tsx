import { DeleteAccountScreen } from '@/account/closure/DeleteAccountScreen';

export default function AccountDeleteRoute() {
  return <DeleteAccountScreen />;
}
