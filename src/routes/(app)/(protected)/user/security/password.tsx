import { ChangePasswordScreen } from '@/security/password/ChangePasswordScreen';

export default function SecurityChangePasswordRoute() {
  return <ChangePasswordScreen />;
}
