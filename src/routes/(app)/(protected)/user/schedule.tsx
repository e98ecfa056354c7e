/*
 * Connects the schedule route to `ScheduleWeekScreen`, passing it no props.
 */
import { laterScreen } from '@/shell/later/laterScreen';

const ScheduleWeekScreen = laterScreen((screens) => screens.ScheduleWeekScreen);

export default function ScheduleRoute() {
  return <ScheduleWeekScreen />;
}
