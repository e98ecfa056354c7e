import { ComingSoon } from '@/shell/frame/ComingSoon';

export default function Tickets() {
  return <ComingSoon title="Support Tickets" />;
}
