import { RATE, type Sound } from './synth';

/** A WAV file of one channel with 16 bits a sample. */
export function toWav(sound: Sound): Buffer {
  const samples = Buffer.alloc(sound.length * 2);
  sound.forEach((value, index) => samples.writeInt16LE(Math.round(value * 32767), index * 2));
  const format = Buffer.alloc(16);
  format.writeUInt16LE(1, 0); // Uncompressed.
  format.writeUInt16LE(1, 2); // Channels.
  format.writeUInt32LE(RATE, 4);
  format.writeUInt32LE(RATE * 2, 8); // Bytes a second.
  format.writeUInt16LE(2, 12); // Bytes a sample.
  format.writeUInt16LE(16, 14);
  return chunk('RIFF', Buffer.concat([Buffer.from('WAVE'), chunk('fmt ', format), chunk('data', samples)]));
}

function chunk(name: string, body: Buffer): Buffer {
  const size = Buffer.alloc(4);
  size.writeUInt32LE(body.length);
  return Buffer.concat([Buffer.from(name), size, body]);
}
