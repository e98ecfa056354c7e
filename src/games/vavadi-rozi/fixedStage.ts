const STAGE_ASPECT_16_9 = 16 / 9;

/** The largest stage of an aspect that fits a window, centred: every player sees equally far ahead. */
export function fixedStage(windowWidth: number, windowHeight: number, aspect = STAGE_ASPECT_16_9) {
  const across = Math.max(1, windowWidth || 0);
  const down = Math.max(1, windowHeight || 0);
  const shape = aspect > 0 ? aspect : STAGE_ASPECT_16_9;
  const width = Math.min(across, down * shape);
  const height = width / shape;
  return { width, height, x: (across - width) / 2, y: (down - height) / 2 };
}
