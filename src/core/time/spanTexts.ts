/** "45m", "1h" or "1h 30m". */
export function minutesText(minutes: number): string {
  if (minutes < 60) return `${minutes}m`;
  const hours = `${Math.floor(minutes / 60)}h`;
  return minutes % 60 === 0 ? hours : `${hours} ${minutes % 60}m`;
}

/** Like `minutesText`, but "45 min" below an hour. */
export function longMinutesText(minutes: number): string {
  return minutes < 60 ? `${minutes} min` : minutesText(minutes);
}
