import { ComingSoon } from '@/shell/frame/ComingSoon';

export default function AuthCompleteResetPassword() {
  return <ComingSoon title="Reset password" />;
}
