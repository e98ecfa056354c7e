/**
 * The props of an SVG gradient stop in a colour that may be translucent.
 * Android drops the alpha of `stopColor` while a browser applies it, so it goes into `stopOpacity`.
 */
export function gradientStop(color: string, opacity = 1): { stopColor: string; stopOpacity: number } {
  const [, channels, alpha] = /^rgba\((.+),\s*([\d.]+)\s*\)$/.exec(color) ?? [];
  if (!channels) return { stopColor: color, stopOpacity: opacity };
  return { stopColor: `rgb(${channels})`, stopOpacity: Number(alpha) * opacity };
}
