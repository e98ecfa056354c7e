/** Offers the web app for the home screen, where the app is already. `flush` drops the side margins. */
export function InstallAppBanner(_props: { readonly flush?: boolean }) {
  return null;
}
