import { RATE, type Sound } from './synth';

const FRAME = 1152;
/** Samples that the encoder itself puts in front of a sound. */
const ENCODER_DELAY = 576;
const LEAD_FRAMES = 3;
const KBPS = 96;

/**
 * An MP3 file of one channel. Its first frame tells players how many samples to leave out at both ends:
 * a cue sounds at once, and a loop closes without a gap.
 */
export async function toMp3(sound: Sound, loops = false): Promise<Buffer> {
  // Use a dynamic import: the package's CommonJS build exports nothing.
  const { Mp3Encoder } = await import('@breezystack/lamejs');
  // The encoder needs a few frames of lead-in: a loop uses its own end, and a cue uses silence.
  const lead = LEAD_FRAMES * FRAME;
  const silence = new Float64Array(lead);
  const coded = Float64Array.from([
    ...(loops ? sound.slice(-lead) : silence),
    ...sound,
    ...(loops ? sound.slice(0, FRAME) : []),
  ]);
  const encoder = new Mp3Encoder(1, RATE, KBPS);
  const samples = Int16Array.from(coded, (value) => Math.round(Math.max(-1, Math.min(1, value)) * 32767));
  const body = Buffer.concat([encoder.encodeBuffer(samples), encoder.flush()].map((part) => Buffer.from(part)));
  const frames = countFrames(body);
  const delay = ENCODER_DELAY + lead;
  return Buffer.concat([infoFrame(body, frames, delay, frames * FRAME - delay - sound.length), body]);
}

const frameLength = (header: number): number => Math.floor((144000 * KBPS) / RATE) + ((header >> 9) & 1);

function countFrames(body: Buffer): number {
  let frames = 0;
  for (let at = 0; at + 4 <= body.length; at += frameLength(body.readUInt32BE(at))) frames += 1;
  return frames;
}

function infoFrame(body: Buffer, frames: number, delay: number, padding: number): Buffer {
  const header = (body.readUInt32BE(0) & ~0x200) >>> 0;
  const frame = Buffer.alloc(frameLength(header));
  frame.writeUInt32BE(header, 0);
  frame.write('Info', 21, 'latin1');
  frame.writeUInt32BE(3, 25);
  frame.writeUInt32BE(frames, 29);
  frame.writeUInt32BE(body.length + frame.length, 33);
  frame.write('LAME3.100', 37, 'latin1');
  frame.writeUIntBE(delay * 4096 + Math.max(0, Math.min(4095, padding)), 58, 3);
  return frame;
}
