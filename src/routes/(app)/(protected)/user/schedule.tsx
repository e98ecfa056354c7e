import { ComingSoon } from '@/shell/frame/ComingSoon';

export default function ScheduleRoute() {
  return <ComingSoon title="Schedule" />;
}
