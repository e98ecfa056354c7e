/*
 * Reads the week's schedule and sets or removes the reminder of one date, each with a text for
 * callApi to fall back on. The read alone passes a schema.
 */
import { callApi } from '@/core/api/callApi';
import { scheduleWeek } from '@/home/homeTypes';

export const SCHEDULE_WEEK_ERROR = "Couldn't load this week's games. Pull down to try again.";

export function fetchScheduleWeek(token: string, corridor?: string | null) {
  const query = { corridor };
  return callApi('GET', '/v1/schedule/week', { token, query, schema: scheduleWeek, fallback: SCHEDULE_WEEK_ERROR });
}

export function setScheduleReminder(date: string, token: string) {
  const fallback = "Couldn't set the reminder. Try again.";
  return callApi('POST', '/v1/schedule/remind', { token, body: { date }, fallback });
}

/**
 * The date travels as a part of the path here, not in a body as when setting.
 */
export function clearScheduleReminder(date: string, token: string) {
  const fallback = "Couldn't remove the reminder. Try again.";
  return callApi('DELETE', ['/v1/schedule/remind', date], { token, fallback });
}
