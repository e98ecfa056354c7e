import { ComingSoon } from '@/shell/frame/ComingSoon';

export default function SecurityIndexRoute() {
  return <ComingSoon title="Login and PIN" picture="safety" />;
}
