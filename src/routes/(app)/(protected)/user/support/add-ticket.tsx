import { ComingSoon } from '@/shell/frame/ComingSoon';

export default function AddTicket() {
  return <ComingSoon title="New ticket" />;
}
