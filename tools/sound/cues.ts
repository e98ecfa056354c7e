/*
 * Describes short sounds as recipes over the synth's generators. Texts of note names become
 * frequencies, then struck notes in sequence, which are layered with glides and noise into one
 * array of samples. The table holds functions, so loading this module renders no cue: the work is
 * done at each call, and a second call renders the sound again. Where a recipe uses the room, it
 * is the outermost step, so the echo covers the finished mixture and lengthens it by the tail; a
 * recipe without it ends with its last layer.
 */
import { bell, breath, drive, glide, mallet, mix, pitch, room, run, type Sound } from './synth';

/**
 * Names are parted by single spaces and give frequencies in hertz: "A4 A5" becomes 440 and 880. An
 * unknown letter does not fail but counts as A, so a typing error is heard and not reported. As
 * map also passes the index, pitch must keep to one parameter.
 */
const notes = (text: string) => text.split(' ').map(pitch);
/**
 * The gap lies between the starts of notes, not between an end and a start, so notes overlap when
 * they ring longer than the gap. "D5 F5 A5 D6" with 0.11 and 0.8 starts notes at 0, 0.11, 0.22 and
 * 0.33 seconds and lasts 1.13 seconds in all. The arrow function keeps map from passing the index
 * to mallet as its length.
 */
const bars = (text: string, gap: number, seconds = 0.5) =>
  run(gap, ...notes(text).map((note) => mallet(note, seconds)));
/**
 * The same sequence with bell tones, which ring longer by default. "A6 D7" with 0.06 and 0.5
 * starts the second bell while the first still sounds, and lasts 0.56 seconds.
 */
const bells = (text: string, gap: number, seconds = 0.8) => run(gap, ...notes(text).map((note) => bell(note, seconds)));

/**
 * A very short burst of noise whose band sinks by a fifth: 5200 falls to 4160 Hz. The attack of
 * one millisecond makes it a tick and not a hiss. The seed sets where the noise starts, so clicks
 * of equal pitch and length can still differ.
 */
const click = (pitchOfIt: number, seconds = 0.04, seed = 1) =>
  breath(pitchOfIt, pitchOfIt * 0.8, seconds, 0.001, 0.5, seed);
/**
 * Three layers start together: a falling thump, a wide burst of noise that ends after 70 percent
 * of the time, and a click. With a thump of 85 the tone starts at 340 Hz and is near 98 Hz after
 * 0.03 seconds. The gains add up to more than 1 on purpose: tanh bends the sum back between -1 and
 * 1, which gives the shot its rough edge. Changing a gain therefore changes the tone as well as
 * the balance. Callers add the room afterwards, so the echo itself is not clipped.
 */
const shot = (thump: number, crack: number, seconds: number, seed: number) =>
  drive(
    mix(
      [0, 1.2, glide(thump * 4, thump, seconds, 0.03)],
      [0, 1.6, breath(crack, crack * 0.3, seconds * 0.7, 0.001, 1, seed)],
      [0, 1, click(5200, 0.03, seed)],
    ),
    1.6,
  );

/** Every cue of the games: how it is made and how loud its highest peak is. */
export const cues: Readonly<Record<string, readonly [peak: number, sound: () => Sound]>> = {
  countdown_tick: [0.6, () => room(mix([0, 1, mallet(pitch('A4'), 0.3)], [0, 0.3, mallet(pitch('A5'), 0.12)]))],
  countdown_go: [
    0.75,
    () =>
      room(
        mix([0, 1, mallet(pitch('D5'), 0.7)], [0, 0.7, mallet(pitch('A5'), 0.7)], [0.03, 0.5, bell(pitch('D6'), 0.9)]),
        0.3,
      ),
  ],
  critical_tick: [0.55, () => room(bars('D6 D6', 0.07, 0.12), 0.12, 0.15)],
  game_over: [
    0.7,
    () => room(mix([0, 1, bars('A4 F4 D4', 0.19, 0.9)], [0.38, 0.6, mallet(pitch('D3'), 1.1)]), 0.35, 0.6),
  ],
  personal_best: [
    0.75,
    () => room(mix([0, 1, bars('D5 F5 A5 D6', 0.11, 0.8)], [0.44, 0.6, bells('F6 A6 D7', 0.07, 1.1)]), 0.35, 0.6),
  ],
  win: [0.75, () => room(mix([0, 1, bars('D5 A5 D6', 0.09, 0.7)], [0.18, 0.5, bells('F6 A6', 0.06, 0.9)]), 0.3, 0.5)],
  lose: [
    0.65,
    () => room(mix([0, 1, bars('F4 E4 B3', 0.17, 0.7)], [0.34, 0.5, glide(pitch('B3'), pitch('A3'), 0.6)]), 0.3),
  ],
  button: [0.45, () => mix([0, 1, mallet(pitch('D6'), 0.09)], [0, 0.3, click(2600, 0.02)])],
  coin: [0.55, () => room(bells('A6 D7', 0.06, 0.5), 0.2)],
  powerup: [
    0.65,
    () => room(mix([0, 0.5, glide(pitch('D4'), pitch('D5'), 0.35, 0.3)], [0, 1, bells('D5 A5 B5 F6', 0.07, 0.6)]), 0.3),
  ],
  merge: [
    0.6,
    () =>
      room(
        mix(
          [0, 0.8, glide(pitch('D4'), pitch('D5'), 0.16, 0.06)],
          [0.05, 1, mallet(pitch('D5'), 0.3)],
          [0.09, 0.5, mallet(pitch('A5'), 0.28)],
        ),
        0.15,
        0.2,
      ),
  ],
  match_clear: [0.6, () => room(bars('A5 D6 F6', 0.05, 0.35), 0.25)],
  match_clear_2: [0.6, () => room(bars('B5 E6 A6', 0.05, 0.35), 0.25)],
  swap: [0.45, () => mix([0, 1, breath(700, 2600, 0.16, 0.05)], [0.05, 0.4, mallet(pitch('A4'), 0.14)])],
  pop: [0.55, () => mix([0, 1, glide(pitch('D5'), pitch('D6'), 0.11, 0.06)], [0, 0.25, click(3000, 0.02)])],
  special_create: [0.6, () => room(bells('D6 F6 A6 D7', 0.045, 0.6), 0.35)],
  special_blast: [
    0.75,
    () =>
      room(
        mix(
          [0, 1, glide(220, 55, 0.5, 0.1)],
          [0, 0.7, breath(2400, 300, 0.5)],
          [0.06, 0.3, bells('A5 D6 F6', 0.04, 0.6)],
        ),
        0.3,
      ),
  ],
  combo: [0.6, () => room(bars('D5 F5 A5 B5 D6', 0.05, 0.35), 0.25)],
  jelly_break: [
    0.55,
    () =>
      mix(
        [0, 1, glide(420, 160, 0.18, 0.08)],
        [0.05, 0.8, glide(300, 620, 0.16, 0.08)],
        [0, 0.3, breath(900, 400, 0.15)],
      ),
  ],
  block_place: [
    0.6,
    () =>
      room(
        mix([0, 1, glide(210, 95, 0.16, 0.03)], [0, 0.5, mallet(pitch('D4'), 0.12)], [0, 0.25, click(1800, 0.03)]),
        0.1,
        0.12,
      ),
  ],
  line_clear: [
    0.65,
    () => room(mix([0, 0.4, breath(500, 5000, 0.4, 0.15)], [0, 1, bells('D5 E5 F5 A5 B5 D6', 0.04, 0.5)]), 0.3),
  ],
  bubble_shoot: [0.5, () => mix([0, 1, glide(170, 420, 0.13, 0.05)], [0, 0.5, breath(500, 1500, 0.12, 0.01)])],
  bubble_pop: [0.5, () => mix([0, 1, glide(pitch('A5'), pitch('A6'), 0.07, 0.03)], [0, 0.4, click(4200, 0.02)])],
  ball_hit: [0.7, () => room(mix([0, 1, glide(520, 300, 0.07, 0.02)], [0, 0.5, click(1700, 0.03)]), 0.12, 0.15)],
  ball_clack: [0.7, () => room(mix([0, 1, mallet(2350, 0.05)], [0, 0.6, click(4300, 0.02)]), 0.1, 0.12)],
  pocket_sink: [
    0.6,
    () =>
      room(
        mix(
          [0, 1, glide(190, 90, 0.18, 0.04)],
          [0.1, 0.5, glide(150, 80, 0.2, 0.04)],
          [0.02, 0.25, breath(420, 180, 0.35, 0.05)],
        ),
        0.2,
      ),
  ],
  fruit_drop: [0.5, () => mix([0, 1, glide(pitch('A5'), pitch('D5'), 0.14, 0.05)])],
  fruit_merge: [
    0.6,
    () =>
      room(
        mix(
          [0, 0.8, glide(260, 520, 0.14, 0.05)],
          [0.05, 1, mallet(pitch('F5'), 0.3)],
          [0.1, 0.5, bell(pitch('A5'), 0.5)],
        ),
        0.2,
      ),
  ],
  tile_tap: [0.55, () => room(mallet(pitch('D5'), 0.5), 0.2)],
  tile_miss: [0.55, () => mix([0, 1, glide(150, 110, 0.22)], [0, 0.7, glide(159, 116, 0.22)])],
  golem_roar: [
    0.75,
    () =>
      room(
        drive(
          mix(
            [0, 1, breath(130, 75, 0.9, 0.12, 0.25, 3)],
            [0, 0.8, breath(420, 240, 0.8, 0.15, 0.2, 5)],
            [0, 0.5, glide(95, 48, 0.9, 0.4)],
          ),
          1.4,
        ),
        0.3,
        0.4,
      ),
  ],
  rifle_shot_1: [0.6, () => room(shot(85, 2300, 0.2, 11), 0.15, 0.2)],
  rifle_shot_2: [0.6, () => room(shot(92, 2600, 0.18, 12), 0.15, 0.2)],
  rifle_shot_3: [0.6, () => room(shot(78, 2050, 0.22, 13), 0.15, 0.2)],
  enemy_shot_1: [0.45, () => room(shot(110, 1100, 0.2, 21), 0.35, 0.3)],
  enemy_shot_2: [0.45, () => room(shot(100, 950, 0.22, 22), 0.35, 0.3)],
  player_hurt: [0.65, () => mix([0, 1, glide(180, 70, 0.25, 0.05)], [0, 0.5, breath(650, 300, 0.2, 0.01, 0.3)])],
  rifle_reload: [
    0.6,
    () =>
      run(
        0.16,
        click(1500, 0.06, 2),
        click(2300, 0.05, 3),
        mix([0, 1, click(1200, 0.08, 4)], [0, 0.5, glide(300, 180, 0.08)]),
      ),
  ],
  rifle_dry: [0.4, () => click(2400, 0.05, 6)],
  grenade_blast: [
    0.85,
    () =>
      room(drive(mix([0, 1, glide(150, 38, 0.9, 0.12)], [0, 1.3, breath(1600, 90, 1, 0.003, 0.9, 8)]), 2), 0.35, 0.6),
  ],
};

/** The soft two-note chime of a new message. */
export const messageChime = (): Sound =>
  room(run(0.09, mallet(pitch('A5'), 0.3, 0.3), mallet(pitch('D6'), 0.45, 0.3)), 0.2, 0.2);
