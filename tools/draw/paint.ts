import { Resvg } from '@resvg/resvg-js';
import sharp from 'sharp';

/** One picture of assets/: its path there, the width it is drawn at, and its drawing. */
export type Picture = {
  readonly path: string;
  readonly width: number;
  readonly svg: string;
  /** Of a WebP, 1 to 100. */
  readonly quality?: number;
};

const faces = ['800ExtraBold/Inter_800ExtraBold.ttf', '900Black/Inter_900Black.ttf'].map((face) =>
  require.resolve(`@expo-google-fonts/inter/${face}`),
);

/** The finished file: PNG or WebP, as the path says. The same drawing gives the same bytes everywhere. */
export async function paint({ path, width, svg, quality = 82 }: Picture): Promise<Buffer> {
  const png = new Resvg(svg, {
    fitTo: { mode: 'width', value: width },
    font: { fontFiles: faces, loadSystemFonts: false, defaultFontFamily: 'Inter' },
  }).render().asPng();
  if (path.endsWith('.webp')) return sharp(png).webp({ quality, effort: 6, smartSubsample: true }).toBuffer();
  return sharp(png).png({ compressionLevel: 9, effort: 10, palette: width <= 128 }).toBuffer();
}
