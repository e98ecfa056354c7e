/** Invites the player to allow a browser's push notifications; the phone app has its own. */
export function WebPushPrompt() {
  return null;
}
