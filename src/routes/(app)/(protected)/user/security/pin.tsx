import { ComingSoon } from '@/shell/frame/ComingSoon';

export default function SecurityPinRoute() {
  return <ComingSoon title="Transaction PIN" picture="safety" />;
}
