import { ComingSoon } from '@/shell/frame/ComingSoon';

export default function AuthSignUp() {
  return <ComingSoon title="Sign up" />;
}
