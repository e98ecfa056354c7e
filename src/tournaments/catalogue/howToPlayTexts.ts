/*
 * Sets the shape of a game's how-to-play text, as a schema that can check a document at run time,
 * and holds built-in texts of that shape. The type comes from the schema, so the compiler holds
 * the built-in texts to the same fields that a parsed document has. Look a text up by slug: the
 * record's value type includes undefined, so the reader has to handle a slug without an entry. A
 * slug is not a title in another spelling: `marble` and `vuriv-izure` carry titles that can't be
 * derived from their keys, so take the title from the document.
 */
import * as v from 'valibot';

/**
 * Derived from the schema below, so a required field added there is at once demanded of each
 * fallback text, and the compiler points at the entries that lack it. Referring to a const that is
 * declared further down is fine here: `typeof` in a type is erased and reads nothing at run time.
 * `InferOutput` is what parsing returns, not what it accepts. With no transforms or defaults in
 * the schema the two are the same, but a default added later would make that field certain here
 * and optional in the input.
 */
export type HowToPlayDoc = v.InferOutput<typeof howToPlayDoc>;
/**
 * Both fields have to be there, but neither has a minimum length: an empty title or an empty list
 * of steps passes, so a parsed document may still have nothing to show. `v.object` drops keys that
 * it doesn't know instead of failing, so `{ title: 'A', steps: ['B'], id: 7 }` parses to `{ title:
 * 'A', steps: ['B'] }`. A missing title, a null among the steps, or one string in place of the
 * list makes parsing fail. The steps keep their order, which matters because the built-in ones
 * read as a sequence.
 */
export const howToPlayDoc = v.object({ title: v.string(), steps: v.array(v.string()) });

/** Each game's rules until the service has sent its own, by slug. Keep them true to the engines. */
export const HOW_TO_PLAY_FALLBACK: Readonly<Record<string, HowToPlayDoc | undefined>> = {
  '2048': {
    title: 'How to play 2048',
    steps: [
      'Swipe up, down, left or right to slide every tile on the board at once.',
      'When two tiles with the same number meet they merge, and you score the value of the new tile.',
      'Build your way to the 2048 tile and beyond. Keep some room: when the board is full and nothing can merge, it locks.',
    ],
  },
  'duvav-edor': {
    title: 'How to play Duvav Edor',
    steps: [
      'Drag through touching candies of one colour: up, down, left or right, never diagonally.',
      'Let go to clear a link of 2 or more. The longer the link, the more it scores.',
      'Close your link into a loop to clear every candy of that colour from the board.',
      'Each level gives you its own number of moves to fill its orders. Run out and you keep only part of the level’s points and play it again.',
    ],
  },
  'duvo-vadod': {
    title: 'How to play Duvo Vadod',
    steps: [
      'Pull the power slider to load your shot, and let go to strike the cue ball.',
      'Drag on the felt to aim, and line a ball up with one of the six pockets.',
      'Pot every ball to clear the level. Potting shot after shot builds a combo multiplier. Potting the cue ball is a scratch: it costs points and a life, and losing your last life ends the run.',
    ],
  },
  'vidur-uzazo': {
    title: 'How to play Vidur Uzazo',
    steps: [
      'Drag left or right to slide the falling piece, and tap to rotate it.',
      'Flick down to drop it. Fill a whole row to clear it, and clear rows with one piece after another for a combo.',
      'Use Hold to keep a piece for later. The round ends when the stack reaches the top.',
    ],
  },
  marble: {
    title: 'How to play Davido Ruziz',
    steps: [
      'Drag to aim around the spiral, and lift your finger to shoot the loaded marble into the chain.',
      'Three or more marbles of one colour pop. When the gap closes on another match, you score a chain combo.',
      'Tap the Next chip to swap colours, and clear the whole board for a bonus. The game ends when the chain reaches the pit in the centre.',
    ],
  },
  'vavadi-rozi': {
    title: 'How to play Vavadi Rozi',
    steps: [
      'Juni runs on her own. Tap or swipe up to jump over logs and rocks.',
      'Swipe down and hold to duck under vines, and jump to collect stars. From 4:00 the run speeds up for the final minute.',
      'The further you run, the faster it gets and the more you score. One hit without a shield ends the run.',
    ],
  },
  'zirazud-uzuder': {
    title: 'How to play Zirazud Uzuder',
    steps: [
      'Drag to aim, and hold FIRE to stand up and shoot. Your rifle also fires by itself while the crosshair is on a soldier.',
      'A red laser shows that a soldier is about to fire. Tap Duck before he does and the bullet hits your cover.',
      'Headshots and kill streaks score extra, and grenades blow cover apart. After eight waves come the commanders, worth +500 each, until time runs out.',
    ],
  },
  sudoku: {
    title: 'How to play Sudoku',
    steps: [
      'Tap a cell, then a number. Every row, column and 3×3 box holds each number from 1 to 9 once.',
      'Correct numbers score, and a streak of them raises your combo multiplier. A wrong number is a strike, and the fifth ends the run.',
      'Use a hint when you are stuck. Solve the grid for a bonus and a harder puzzle, and keep going until time runs out.',
    ],
  },
  'water-sort': {
    title: 'How to play Water Sort',
    steps: [
      'Tap a tube to pick it up and another to pour. You can only pour into an empty tube, or onto the same colour where there is room.',
      'A tube filled with four of one colour scores, and each further tube you finish builds your combo. Sort them all for a bonus and a harder board.',
      'Undo takes back a pour, and Restart resets the board for a small penalty. Keep sorting until time runs out.',
    ],
  },
  'vuriv-izure': {
    title: 'How to play Vez Ididez',
    steps: [
      'Swap two neighbouring jewels to line up three or more. Jewels that fall into new lines score cascade combos.',
      'Meet the level’s goals before your moves run out: collect Gold Jewels, smash Treasure Crates and bring Crowns down to the throne.',
      'Four in a line make a Bolt that clears a line, an L or a T makes a Burst that clears 3×3, and five make a Prism Orb that clears a whole colour. Swap two specials to combine them, or smash a piece with the Golden Hammer. Each level is harder than the last.',
    ],
  },
  'rivu-zizi': {
    title: 'How to play Rivu Zizi',
    steps: [
      'Nova runs on her own. Swipe left or right to change lane, swipe up or tap the middle to jump shards and walls, and swipe down to slide under beams.',
      'Stardust charges your Warp Surge. Tap WARP SURGE when it is full for a dash in which nothing can hit you and you smash every obstacle.',
      'The run keeps getting faster. You score for distance, stardust and smashes, and one hit without a shield ends the run.',
    ],
  },
  'zevova-duvi': {
    title: 'How to play Ruzez Izaro',
    steps: [
      'You run on your own. Swipe left or right to change lane, and swipe into the turn at every corner: miss one and you run off the edge.',
      'Swipe up to jump and down to slide. Follow the coin trails and pick up Magnet, Boost and Shield.',
      'The stone guardian is right behind you, and a hit that no power-up absorbs ends the run. You score for distance, coins and clean corners while the pace keeps rising.',
    ],
  },
};
