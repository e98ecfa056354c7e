/** Renders nothing: the phone app is updated through `UpdateBanner` and `ApkUpdateModal`. */
export function PwaUpdatePrompt() {
  return null;
}
