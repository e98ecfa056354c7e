/** Shows each live notification over the top of the screen; its area is not built yet. */
export function NotificationBanner() {
  return null;
}
