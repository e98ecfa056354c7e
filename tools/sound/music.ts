/*
 * Renders looping background music from chord and tune texts. Each bar adds bass, pads, a broken
 * chord, melody and drums to one list of timed layers, which is mixed once, given its echo and
 * folded into the exact length of the loop.
 */
import { bell, breath, finish, glide, level, mallet, mix, pitch, RATE, room, shape, type Sound } from './synth';

/** Bars of four beats, one after another, each with its chord (root first) and eight half beats of tune; "-" is a rest. */
type Theme = { readonly beatsAMinute: number; readonly bars: readonly (readonly [chord: string, tune: string])[] };

/**
 * Each tune needs eight entries: a ninth would sound over the next bar.
 */
export const themes = {
  entry_theme: {
    beatsAMinute: 112,
    bars: [
      ['D3 A3 D4 F4', 'A5 - F5 A5 - D6 - -'],
      ['A2 A3 C4 E4', 'C6 - A5 - E5 - A5 C6'],
      ['B2 B3 D4 F4', 'D6 - B5 D6 - F6 - -'],
      ['G2 B3 D4 G4', 'B5 - D6 B5 - G5 - A5'],
      ['D3 A3 D4 F4', 'A5 - F5 A5 - D6 - E6'],
      ['A2 A3 C4 E4', 'F6 - E6 - C6 - A5 -'],
      ['G2 B3 D4 G4', 'B5 - D6 - G6 - F6 E6'],
      ['A2 A3 C4 E4', 'E6 - - C6 - - A5 -'],
    ],
  },
  candy_theme: {
    beatsAMinute: 126,
    bars: [
      ['G2 B3 D4 G4', 'D6 - B5 D6 G6 - D6 -'],
      ['D3 A3 D4 F4', 'F6 - D6 - A5 - D6 -'],
      ['E3 B3 E4 G4', 'E6 - G6 - B5 - E6 G6'],
      ['A2 A3 C4 E4', 'C6 - E6 - A5 - C6 E6'],
      ['G2 B3 D4 G4', 'D6 - B5 D6 G6 - B6 -'],
      ['D3 A3 D4 F4', 'A6 - F6 - D6 - F6 -'],
      ['A2 A3 C4 E4', 'E6 - C6 E6 G6 - E6 -'],
      ['D3 A3 D4 F4', 'F6 - D6 - A5 B5 C6 -'],
    ],
  },
} as const satisfies Record<string, Theme>;

/**
 * The drums are rendered once on loading and shared by every bar, as mix only reads its layers.
 */
const kick = glide(130, 46, 0.28, 0.05);
const shaker = breath(7000, 5200, 0.07, 0.012, 0.9, 4);
const clap = breath(1700, 1200, 0.14, 0.002, 0.6, 9);

/** Renders a theme as a seamless loop: notes that ring past the end are mixed into the start. */
export function theme(name: keyof typeof themes): Sound {
  const { beatsAMinute, bars } = themes[name];
  // Seconds in half a beat: 30 / 112 is about 0.268.
  const half = 30 / beatsAMinute;
  const layers: [at: number, gain: number, sound: Sound][] = [];
  bars.forEach(([chord, tune], bar) => {
    const at = (step: number) => (bar * 8 + step) * half;
    const [root = 0, ...upper] = chord.split(' ').map(pitch);
    for (const step of [0, 3, 6]) layers.push([at(step), 0.5, mallet(root, 0.7, 0.4)]);
    for (const note of upper) layers.push([at(0), 0.05, pad(note, 8 * half)]);
    // For "D3 A3 D4 F4" this plays A3 D4 F4 D4 A3 F4 D4 F4.
    [0, 1, 2, 1, 0, 2, 1, 2].forEach((voice, step) =>
      layers.push([at(step), step % 2 ? 0.1 : 0.14, mallet(upper[voice] ?? root, 0.35)]),
    );
    tune.split(' ').forEach((note, step) => {
      if (note !== '-')
        layers.push([at(step), 0.24, bell(pitch(note), 0.9)], [at(step), 0.14, mallet(pitch(note), 0.4)]);
    });
    for (const step of [0, 4]) layers.push([at(step), 0.5, kick], [at(step + 2), 0.1, clap]);
    for (let step = 0; step < 8; step += 1) layers.push([at(step), step % 2 ? 0.09 : 0.04, shaker]);
  });
  // Echo comes before folding, so its tail carries over too. At 112 beats, 64 half beats make
  // 756000 samples.
  return wrap(room(mix(...layers), 0.22, 0.8), Math.round(bars.length * 8 * half * RATE));
}

/** A pad note with a slow attack and release. */
const pad = (frequency: number, seconds: number) =>
  shape(seconds * 1.25, (t) => {
    // The pad outlasts its bar by a quarter, so its release overlaps the next one's attack.
    const swell = Math.min(1, t / 0.4, Math.max(0, seconds * 1.25 - t) / 0.6);
    // The pair 1 and 1.004 drifts in and out of phase: at 220 Hz, about 0.9 times a second.
    return swell * [1, 1.004, 2].reduce((sum, ratio) => sum + Math.sin(2 * Math.PI * frequency * ratio * t) / ratio, 0);
  });

function wrap(sound: Sound, length: number): Sound {
  const rest = finish(sound, 1);
  const loop = new Float64Array(length);
  // With a length of 756000, sample 756000 is added to sample 0.
  rest.forEach((value, index) => (loop[index % length] = (loop[index % length] ?? 0) + value));
  // Levelled last, because the added tail can raise the peak.
  return level(loop, 0.8);
}
