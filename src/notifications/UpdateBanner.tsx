/** Offers the restart into a downloaded update; its area is not built yet. */
export function UpdateBanner() {
  return null;
}
