import { ComingSoon } from '@/shell/frame/ComingSoon';

export default function AccountEditRoute() {
  return <ComingSoon title="Edit profile" picture="safety" />;
}
