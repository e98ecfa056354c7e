import { ComingSoon } from '@/shell/frame/ComingSoon';

export default function AuthResetPassword() {
  return <ComingSoon title="Reset password" />;
}
