/*
 * Fills a byte buffer by asking `colorAt` for each texel, row by row from row 0, and wraps it in a
 * mipmapped texture.
 */
import { DataTexture, LinearFilter, LinearMipmapLinearFilter, RepeatWrapping, SRGBColorSpace } from 'three';

/** An opaque, repeating texture for a floor that is seen at a flat angle. `colorAt` gives "#RRGGBB" or 0xRRGGBB. */
export function paintTexture(columns: number, rows: number, colorAt: (column: number, row: number) => string | number) {
  const texels = new Uint8Array(columns * rows * 4);
  const words = new DataView(texels.buffer);
  // Each distinct colour string is parsed once, however many texels share it.
  const parsed = new Map<string, number>();
  for (let texel = 0; texel < columns * rows; texel += 1) {
    const color = colorAt(texel % columns, Math.floor(texel / columns));
    const rgb = typeof color === 'number' ? color : (parsed.get(color) ?? parseInt(color.slice(1), 16));
    if (typeof color === 'string') parsed.set(color, rgb);
    // DataView writes big-endian by default, so the bytes land in RGBA order: 0x112233 becomes 11
    // 22 33 ff.
    words.setUint32(texel * 4, (rgb << 8) | 0xff);
  }
  const texture = new DataTexture(texels, columns, rows);
  texture.colorSpace = SRGBColorSpace;
  texture.wrapS = RepeatWrapping;
  texture.wrapT = RepeatWrapping;
  texture.generateMipmaps = true;
  texture.minFilter = LinearMipmapLinearFilter;
  texture.magFilter = LinearFilter;
  texture.anisotropy = 4;
  // Without this flag three.js would not upload the texels.
  texture.needsUpdate = true;
  return texture;
}
