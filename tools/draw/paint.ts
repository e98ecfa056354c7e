import { Resvg } from '@resvg/resvg-js';
import sharp from 'sharp';

import { font } from './faces';
import { photograph, type Shot } from './studio';

/** One picture of assets/: its path there, the width it is drawn at, and its drawing in SVG. */
export type Picture = {
  readonly path: string;
  readonly width: number;
  readonly draw: () => string | Promise<string>;
  /** Of a WebP, 1 to 100. */
  readonly quality?: number;
};

/** Wraps SVG markup in an SVG document of the given size. */
export const drawing = (width: number, height: number, inner: string): string =>
  `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${width} ${height}">${inner}</svg>`;

/** The finished file: PNG or WebP, as the path says. The same drawing gives the same bytes everywhere. */
export async function paint({ path, width, draw, quality = 82 }: Picture): Promise<Buffer> {
  const png = new Resvg(await draw(), {
    fitTo: { mode: 'width', value: width },
    font,
  })
    .render()
    .asPng();
  if (path.endsWith('.webp')) return sharp(png).webp({ quality, effort: 6, smartSubsample: true }).toBuffer();
  return sharp(png).png({ compressionLevel: 9 }).toBuffer();
}

/** Renders a 3D shot as an SVG image with its upper left corner at (x, y), one pixel for each SVG unit. */
export async function photo(shot: Shot, x = 0, y = 0): Promise<string> {
  const png = await photograph(shot);
  return `<image x="${x}" y="${y}" width="${shot.width}" height="${shot.height}" href="data:image/png;base64,${png.toString('base64')}"/>`;
}
