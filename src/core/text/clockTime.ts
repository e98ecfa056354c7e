/** The time of day in the phone's time zone and locale ("7:45 PM"), or null for a time that can't be read. */
export function clockTime(time: string | null | undefined): string | null {
  const moment = Date.parse(time ?? '');
  if (Number.isNaN(moment)) return null;
  return new Date(moment).toLocaleTimeString(undefined, { hour: 'numeric', minute: '2-digit' });
}
