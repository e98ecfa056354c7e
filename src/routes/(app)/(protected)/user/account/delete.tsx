import { ComingSoon } from '@/shell/frame/ComingSoon';

export default function AccountDeleteRoute() {
  return <ComingSoon title="Close account" picture="safety" />;
}
