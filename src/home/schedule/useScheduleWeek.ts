import { messageOr } from '@/core/api/messageOf';
import { selectAuthToken } from '@/core/auth/authSlice';
import { selectCorridor } from '@/home/selectCorridor';
import { useAction } from '@/kit/data/useAction';
import { useLoad } from '@/kit/data/useLoad';
import { Alert } from '@/kit/messages/Alert';
import { useAppSelector } from '@/store/hooks';

import { clearScheduleReminder, fetchScheduleWeek, SCHEDULE_WEEK_ERROR, setScheduleReminder } from './scheduleApi';

export type ScheduleWeekState = ReturnType<typeof useScheduleWeek>;

/** This week's programme and the player's reminders. One reminder request runs at a time. */
export function useScheduleWeek() {
  const token = useAppSelector(selectAuthToken) ?? '';
  const corridor = useAppSelector(selectCorridor);
  const week = useLoad(() => fetchScheduleWeek(token, corridor), [corridor], {
    // Its screens stay mounted for days, and each can change the reminders that the other shows.
    onFocus: true,
    fallback: messageOr(SCHEDULE_WEEK_ERROR),
  });

  const change = useAction(
    async (date: string, isOn: boolean) => {
      await (isOn ? setScheduleReminder : clearScheduleReminder)(date, token);
      week.setData((held) => ({ ...held, reminded: withDate(held.reminded, date, isOn) }));
    },
    {
      fallback: "Couldn't update the reminder. Try again.",
      async recheck(date, isOn) {
        const { data } = await fetchScheduleWeek(token, corridor);
        week.setData(() => data);
        return data.reminded.includes(date) === isOn;
      },
      onFailure: (_, text) => Alert.alert('Reminder', text),
    },
  );

  // A running change is laid over the loaded dates, so a failure has nothing to roll back.
  const loaded = week.data?.reminded ?? [];
  const reminded: ReadonlySet<string> = new Set(change.pending ? withDate(loaded, ...change.pending) : loaded);

  return {
    week: week.data ?? null,
    reminded,
    busyDate: change.pending?.[0] ?? null,
    error: week.error,
    loading: week.status === 'loading',
    refreshing: week.refreshing,
    load: week.refresh,
    toggleRemind: (date: string) => change.run(date, !reminded.has(date)),
  };
}

function withDate(dates: readonly string[], date: string, isOn: boolean): string[] {
  const others = dates.filter((other) => other !== date);
  return isOn ? [...others, date] : others;
}
