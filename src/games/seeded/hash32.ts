/**
 * FNV-1a over the text's UTF-16 code units, 32 bits, unsigned.
 * It turns an attempt's id into a board seed when the service sends none.
 */
export function hash32(text: string): number {
  let hash = 0x811c9dc5;
  for (let i = 0; i < text.length; i += 1) {
    hash = Math.imul(hash ^ text.charCodeAt(i), 0x01000193);
  }
  return hash >>> 0;
}
