/*
 * Supplies the texts of the guide as three groups of cards, from the basic controls through
 * boosters to full speed, with a closing line about levels.
 */
import { runGuide } from '@/games/runner-kit/screen/runGuide';

/**
 * The texts repeat rules of the engine by hand, so a changed rule needs a changed text. Level 12
 * counts from one, as `maxLevel + 1` does in the game rules; it is level 11 in the state.
 */
export const jungleGuide = runGuide(
  'vavadi-rozi-guide-v1',
  [
    [
      {
        icon: 'gesture-swipe-vertical',
        title: 'Swipe to move',
        body: 'Juni runs on her own — the whole screen is your control. Swipe UP (or tap) to leap a log or rock; swipe DOWN and hold to slide under a hovering hazard. On a keyboard use ↑ and ↓. One hit ends the run.',
      },
    ],
    [
      {
        icon: 'star-four-points',
        title: 'Boosters unlocked',
        body: 'You earn a booster every few levels. Shield saves you from the next hit, and Slow-Mo eases the scroll for a few seconds so you can react. Tap one to use it.',
      },
    ],
    [
      {
        icon: 'run-fast',
        title: 'Full speed',
        body: 'The jungle is flying by now and the obstacles come closer together. Hold a Shield for the ones you can’t read in time, fire Slow-Mo when it gets frantic. Stars float only over things on the ground, never over a vine. From level 12 the vines hang low: duck every one. From 4:00 the run speeds up for the final minute.',
      },
    ],
  ],
  'Distance lifts your level — each level banks a bonus, raises your mastery title, and the jungle scrolls faster. The further you run, the more it’s worth.',
);
