import { ComingSoon } from '@/shell/frame/ComingSoon';

export default function AuthLogin() {
  return <ComingSoon title="Sign in" />;
}
