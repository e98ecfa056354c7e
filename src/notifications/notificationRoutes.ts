export const NOTIFICATIONS_ROUTE = '/user/notifications';
export const NOTIFICATION_SETTINGS_ROUTE = '/user/settings/notifications';

/** The path is this route or one below it; "/player" is not under "/play". */
export function isAtOrUnder(path: string | null | undefined, route: string): boolean {
  return `${path ?? ''}/`.startsWith(`${route}/`);
}
