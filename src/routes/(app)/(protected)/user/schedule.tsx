import { ScheduleWeekScreen } from '@/home/schedule/ScheduleWeekScreen';

export default function ScheduleRoute() {
  return <ScheduleWeekScreen />;
}
