/**
 * Gathers six bits per digit and writes a byte as soon as eight are there.
 */
const ALPHABET = 'ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/';

const VALUES = new Uint8Array(128);
for (let value = 0; value < ALPHABET.length; value += 1) VALUES[ALPHABET.charCodeAt(value)] = value;

/** Standard base64. Padding, line breaks and whatever else is outside the alphabet are skipped. */
export function base64ToBytes(text: string): Uint8Array {
  const digits = text.replace(/[^A-Za-z0-9+/]/g, '');
  // Seven digits hold 42 bits, so five bytes; the two bits left over are dropped.
  const bytes = new Uint8Array(Math.floor((digits.length * 3) / 4));
  let bits = 0;
  let bitCount = 0;
  let written = 0;
  for (let at = 0; at < digits.length; at += 1) {
    bits = (bits << 6) | (VALUES[digits.charCodeAt(at)] ?? 0);
    bitCount += 6;
    if (bitCount < 8) continue;
    bitCount -= 8;
    // Bits of earlier bytes are still above these eight; storing into a byte array cuts them off.
    bytes[written] = bits >> bitCount;
    written += 1;
  }
  return bytes;
}
