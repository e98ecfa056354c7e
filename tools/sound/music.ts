import { bell, mallet, mix, pitch, RATE, type Sound } from './synth';

const BEAT = 60 / 104;

type Theme = { readonly bass: string; readonly chords: string; readonly tune: string };

export const themes: Readonly<Record<string, Theme>> = {
  entry_theme: { bass: 'D3 B2 G2 A2', chords: 'D4F4A4 D4F4B4 D4G4B4 E4A4C5', tune: 'A5 . F5 A5 D6 . B5 A5 G5 . B5 D6 C6 . A5 .' },
  candy_theme: { bass: 'G2 A2 F2 B2', chords: 'D4G4B4 E4A4C5 F4A4C5 D4F4B4', tune: 'D6 B5 G5 B5 C6 A5 E5 A5 A5 F5 A5 C6 B5 . F5 .' },
};

/** A theme that ends where it begins: what still rings at the end sounds on over the start. */
export function theme(name: string): Sound {
  const { bass, chords, tune } = themes[name] as Theme;
  const layers: [number, number, Sound][] = [];
  bass.split(' ').forEach((note, bar) => {
    for (const beat of [0, 1.5, 2.5]) layers.push([(bar * 4 + beat) * BEAT, 0.5, mallet(pitch(note), 0.9, 0.3)]);
  });
  chords.split(' ').forEach((chord, bar) => {
    for (const beat of [0.5, 1.5, 2, 3.5]) for (const note of chord.match(/../g) ?? []) layers.push([(bar * 4 + beat) * BEAT, 0.16, mallet(pitch(note), 0.6)]);
  });
  tune.split(' ').forEach((note, beat) => note !== '.' && layers.push([beat * BEAT, 0.3, bell(pitch(note), 1.2)]));
  return wrap(mix(...layers), Math.round(16 * BEAT * RATE));
}

function wrap(sound: Sound, length: number): Sound {
  const loop = sound.slice(0, length);
  for (let at = length; at < sound.length; at += 1) loop[at % length] = (loop[at % length] ?? 0) + (sound[at] ?? 0);
  const highest = loop.reduce((most, value) => Math.max(most, Math.abs(value)), 1e-9);
  return loop.map((value) => (0.8 * value) / highest);
}
