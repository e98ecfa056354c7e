import { ComingSoon } from '@/shell/frame/ComingSoon';

export default function AccountEliteRoute() {
  return <ComingSoon title="Elite" picture="safety" />;
}
