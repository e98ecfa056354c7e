import { runGuide } from '@/games/runner-kit/screen/runGuide';

export const novaGuide = runGuide(
  'rivu-zizi-guide-v1',
  [
    [
      {
        icon: 'gesture-swipe-horizontal',
        title: 'Fly the ribbon',
        body: "Swipe left/right (or tap the left or right side) to switch lanes — a lane change takes a moment, so start it a little early. Swipe up (or tap the middle) to jump a wall or shard, swipe down to slide under a beam (the pink bars with a down-arrow). Beams: swipe down — you can't jump them. Run or jump through stardust to collect it (only what Nova touches counts) and charge your Warp Surge — a short, faster burst where nothing can hit you.",
      },
    ],
    [
      {
        icon: 'star-four-points',
        title: 'Boosters unlocked',
        body: 'You earn a booster every few levels. Shield saves you from the next crash, Magnet pulls in nearby stardust, and Slow-Mo eases the ribbon for a few seconds. Tap one to use it.',
      },
    ],
    [
      {
        icon: 'lightning-bolt',
        title: 'Full speed',
        body: 'The ribbon is at full tilt now. Save a Shield for the tight spots, fire Slow-Mo when it gets frantic, and chain your Warp Surge through walls for big points.',
      },
    ],
  ],
  'Distance lifts your level — each level banks a bonus, raises your mastery title, and speeds the ribbon up. The further you fly, the more it’s worth.',
);
