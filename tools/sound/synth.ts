import { draw } from '@/games/seeded/generator';

/** One channel of samples between -1 and 1. */
export type Sound = Float64Array;

export const RATE = 44100;

const TURN = 2 * Math.PI;
/** Steps above A of each note of D major. */
const steps: Readonly<Record<string, number>> = { D: -7, E: -5, F: -3, G: -2, A: 0, B: 2, C: 4 };

/** Pitch of a note of D major, the scale of every sound: F is F sharp and C is C sharp. "A4" is 440 Hz, "C5" follows "B4". */
export function pitch(note: string): number {
  const octave = Number(note.slice(1)) - (note.startsWith('C') ? 1 : 0);
  return 440 * 2 ** (octave - 4 + (steps[note.charAt(0)] ?? 0) / 12);
}

const silence = (seconds: number): Sound => new Float64Array(Math.round(seconds * RATE));

/** Samples made one by one from the time in seconds. */
export function shape(seconds: number, sample: (time: number) => number): Sound {
  return silence(seconds).map((_, index) => sample(index / RATE));
}

/** An envelope that rises in `attack` seconds and decays to a thousandth in `fall` seconds. */
const envelope = (time: number, attack: number, fall: number): number =>
  Math.min(1, time / attack) * Math.exp((-6.9 * Math.max(0, time - attack)) / fall);

/** A marimba-like note: a warm fundamental, a short fourth harmonic and a tap. */
export function mallet(frequency: number, seconds = 0.5, brightness = 1): Sound {
  return shape(seconds, (t) => {
    const ground = Math.sin(TURN * frequency * t) * envelope(t, 0.003, seconds);
    const body = 0.22 * brightness * Math.sin(TURN * frequency * 4 * t) * envelope(t, 0.002, seconds * 0.3);
    return ground + body + 0.1 * brightness * Math.sin(TURN * frequency * 9.2 * t) * envelope(t, 0.001, 0.05);
  });
}

/** A small glass bell with a slow shimmer. */
export function bell(frequency: number, seconds = 1): Sound {
  const partials = [
    [1, 1, 1],
    [2.003, 0.42, 0.7],
    [3.01, 0.2, 0.45],
    [5.4, 0.1, 0.2],
  ] as const;
  return shape(seconds, (t) =>
    partials.reduce(
      (sum, [ratio, gain, life]) =>
        sum + gain * Math.sin(TURN * frequency * ratio * t) * envelope(t, 0.004, seconds * life),
      0,
    ),
  );
}

/** A tone that glides from one pitch to another: drops, bubbles, thuds. */
export function glide(from: number, to: number, seconds: number, settle = seconds * 0.4): Sound {
  let phase = 0;
  return shape(seconds, (t) => {
    phase += (to + (from - to) * Math.exp((-3 * t) / settle)) / RATE;
    return Math.sin(TURN * phase) * envelope(t, 0.003, seconds);
  });
}

/** Noise through a band that moves from one pitch to another. */
export function breath(from: number, to: number, seconds: number, attack = 0.004, width = 0.7, seed = 1): Sound {
  const holder = { state: seed };
  let low = 0;
  let band = 0;
  return shape(seconds, (t) => {
    const cut = 2 * Math.sin((Math.PI * Math.min(9000, from * (to / from) ** (t / seconds))) / RATE);
    low += cut * band;
    band += cut * (draw(holder) * 2 - 1 - low - width * band);
    return band * envelope(t, attack, seconds);
  });
}

/** Sounds laid over each other: each with its start in seconds and its loudness. */
export function mix(...layers: readonly (readonly [at: number, gain: number, sound: Sound])[]): Sound {
  const length = Math.max(...layers.map(([at, , sound]) => Math.round(at * RATE) + sound.length));
  const sum = new Float64Array(length);
  for (const [at, gain, sound] of layers) {
    const start = Math.round(at * RATE);
    sound.forEach((value, index) => (sum[start + index] = (sum[start + index] ?? 0) + gain * value));
  }
  return sum;
}

/** One sound after another, `gap` seconds between the starts. */
export const run = (gap: number, ...sounds: readonly Sound[]): Sound =>
  mix(...sounds.map((sound, index) => [index * gap, 1, sound] as const));

/** The small-room reverb that every sound gets. */
export function room(sound: Sound, wet = 0.2, tail = 0.35): Sound {
  const dry = mix([0, 1, sound], [0, 0, silence(sound.length / RATE + tail)]);
  const out = dry.slice();
  for (const delay of [1117, 1361, 1613, 1867]) {
    const line = new Float64Array(delay);
    const keep = 0.001 ** (delay / RATE / (tail + 0.15));
    let damped = 0;
    for (let i = 0; i < dry.length; i += 1) {
      const echo = line[i % delay] ?? 0;
      damped += 0.45 * (echo - damped);
      line[i % delay] = (dry[i] ?? 0) + damped * keep;
      out[i] = (out[i] ?? 0) + (wet / 2) * echo;
    }
  }
  return out;
}

/** Soft clipping, which makes a sound louder and rougher. */
export const drive = (sound: Sound, push: number): Sound => sound.map((value) => Math.tanh(push * value));

/** Prepares a sound for export: removes DC offset, clicks at the ends and inaudible parts, and normalises to `peak`. */
export function finish(whole: Sound, peak: number): Sound {
  const loudest = whole.reduce((most, value) => Math.max(most, Math.abs(value)), 0);
  const sound = whole.slice(0, whole.findLastIndex((value) => Math.abs(value) > loudest / 700) + 1);
  const out = new Float64Array(sound.length);
  let before = 0;
  let kept = 0;
  sound.forEach((value, index) => {
    kept = 0.9965 * (kept + value - before);
    before = value;
    out[index] = kept * Math.min(1, index / 40, (sound.length - 1 - index) / 900);
  });
  return level(out, peak);
}

/** Made louder or softer, so that its highest peak is `peak`. */
export function level(sound: Sound, peak: number): Sound {
  const highest = sound.reduce((most, value) => Math.max(most, Math.abs(value)), 1e-9);
  return sound.map((value) => (value * peak) / highest);
}
