import { ComingSoon } from '@/shell/frame/ComingSoon';

export default function AuthIndex() {
  return <ComingSoon title="Sign in" />;
}
