/** Shows the release notes when they are due; its area is not built yet. */
export function WhatsNewSheet() {
  return null;
}
