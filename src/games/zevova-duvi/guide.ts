/*
 * Supplies the player's guide as three groups of cards and a closing line, passed to `runGuide`
 * under a versioned key.
 */
import { runGuide } from '@/games/runner-kit/screen/runGuide';

/**
 * The texts repeat facts that the rules decide, so a change there must be carried over by hand. A
 * hit is absorbed by a boost or a shield, the magnet reaches one lane to either side, and
 * `passJunction` looks only at the armed turn, which is why no power-up helps at a corner.
 */
export const templeGuide = runGuide(
  'zevova-duvi-guide-v1',
  [
    [
      {
        icon: 'gesture-swipe',
        title: 'Swipe to move',
        body: 'The whole screen is your control. Swipe LEFT or RIGHT (or tap the left or right side) to change lane — a lane change takes a moment, so start it a little early — and at a corner, swipe the way it bends to take the turn. Swipe UP (or tap the middle) to jump, swipe DOWN to duck under a hazard. On a keyboard: ← → to move, ↑ or Space to jump, ↓ to duck.',
      },
      {
        icon: 'skull',
        title: 'The golem is chasing',
        body: 'One hit ends the run, unless a Shield or a Boost takes it. So does a missed corner. Run clean — don’t let it catch you.',
      },
    ],
    [
      {
        icon: 'shield-half-full',
        title: 'Grab the power-ups',
        body: 'Glowing pickups appear in the corridors. Shield soaks up your next hit, Magnet vacuums coins from nearby lanes, and Boost makes you faster and unstoppable for a few seconds. Run over one to grab it.',
      },
    ],
    [
      {
        icon: 'fire',
        title: 'Full chase',
        body: 'Corners come thick and fast now and the golem is relentless. Grab a Boost for a tight stretch, but keep your corners clean: no power-up takes a turn for you.',
      },
    ],
  ],
  'Distance lifts your level — each level banks a bonus, raises your mastery title, and the corners come faster. The deeper you run, the more it’s worth.',
);
