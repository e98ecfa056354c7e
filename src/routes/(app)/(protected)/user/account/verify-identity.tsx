import { VerifyIdentityScreen } from '@/account/identity/VerifyIdentityScreen';

export default function AccountVerifyIdentityRoute() {
  return <VerifyIdentityScreen />;
}
