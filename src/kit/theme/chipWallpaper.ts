/**
 * Builds the wallpaper as one SVG string when the module loads. Each chip's place, tilt, opacity
 * and size follow from its index alone, without randomness, so the picture is the same on every
 * run.
 */
const CANVAS = { width: 3200, height: 2400 };
const CHIPS = 54;

/** A faint scatter of casino chips, drawn behind the app on windows much wider than it. */
export const QLR_CHIP_WALLPAPER_SVG = [
  `<svg xmlns="http://www.w3.org/2000/svg" width="${CANVAS.width}" height="${CANVAS.height}" viewBox="0 0 ${CANVAS.width} ${CANVAS.height}" preserveAspectRatio="xMidYMid slice">`,
  ...Array.from({ length: CHIPS }, (_, i) => chip(i + 1)),
  '</svg>',
].join('');

function chip(i: number): string {
  // Multiples of these ratios fill a plane evenly without ever lining up.
  const x = between(79.6, 3084.1, i * 0.7548776662);
  const y = between(81.8, 2327.1, i * 0.569840291);
  const turn = between(-11.8, 11.8, i * 0.6180339887);
  const opacity = between(0.62, 0.91, i * 0.4142135624);
  const width = between(78.6, 145.6, i * 0.7320508076);
  const height = width * 0.54;
  const radius = height * 0.3;
  // The group's `translate` puts the origin at the chip's centre, so the shapes start half a size
  // to the left and above, and the rotation turns the chip about its middle.
  const left = -width / 2;
  const top = -height / 2;
  const size = height * 0.58;
  return [
    `<g transform="translate(${n(x)} ${n(y)}) rotate(${n(turn)})" opacity="${n(opacity)}">`,
    `<rect x="${n(left)}" y="${n(top)}" width="${n(width)}" height="${n(height)}" rx="${n(radius)}" fill="#EAA329"/>`,
    `<rect x="${n(left)}" y="${n(top)}" width="${n(width)}" height="${n(height * 0.42)}" rx="${n(radius)}" fill="#F5BD5C" opacity="0.5"/>`,
    `<rect x="${n(left + 1.5)}" y="${n(top + 1.5)}" width="${n(width - 3)}" height="${n(height - 3)}" rx="${n(radius - 1.5)}" fill="none" stroke="#F5E9A0" stroke-width="1.2" opacity="0.45"/>`,
    `<text x="0" y="${n(height * 0.21)}" text-anchor="middle" font-size="${n(size)}" font-weight="900" letter-spacing="${n(size * -0.04)}" fill="#19124A" font-family="'Inter','Poppins','Arial Black','Helvetica',sans-serif">QLR</text>`,
    '</g>',
  ].join('');
}

/**
 * Only the fraction of `ratio` counts, so the result stays from `low` up to, but not including,
 * `high`. For the second chip's x, 1.5098 becomes 0.5098, which gives about 1611.16.
 */
function between(low: number, high: number, ratio: number): number {
  return low + (high - low) * (ratio % 1);
}

/**
 * Rounds to two decimals, which keeps the markup short.
 */
function n(value: number): string {
  return String(Math.round(value * 100) / 100);
}
