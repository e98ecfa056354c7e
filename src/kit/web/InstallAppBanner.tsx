/** The "add to home screen" banner of a web app. An installed app renders nothing. `flush` drops the side margins. */
export function InstallAppBanner(_props: { readonly flush?: boolean }) {
  return null;
}
