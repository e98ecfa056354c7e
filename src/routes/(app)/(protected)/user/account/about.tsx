import { ComingSoon } from '@/shell/frame/ComingSoon';

export default function AccountAboutRoute() {
  return <ComingSoon title="About" picture="safety" />;
}
