/*
 * Opens the guide in a small host that removes it on skip, and presses a fake back button to see
 * who handles it.
 */
import { screen } from '@testing-library/react-native';
import { useState } from 'react';

import { fakeBackButton } from '@/kit/testing/fakeBackButton';
import { renderScreen } from '@/kit/testing/renderScreen';

import { GameGuideSheet } from './GameGuideSheet';

/**
 * Closes the guide as a game would, by no longer rendering it.
 */
function GameWithGuide() {
  const [isOpen, setOpen] = useState(true);
  const tour = { steps: [{ icon: 'grid', title: 'Fill the grid', body: 'Tap a cell.' }], step: 0 } as const;
  return isOpen ? <GameGuideSheet level={0} onNext={() => {}} onSkip={() => setOpen(false)} tour={tour} /> : null;
}

test("the phone's back button closes the guide instead of leaving the game", async () => {
  const back = fakeBackButton();
  const { after } = await renderScreen(<GameWithGuide />);

  // `true` means that the press was handled, so it goes no further.
  await after(() => expect(back.press()).toBe(true));
  expect(screen.queryByText('Fill the grid')).toBeNull();
  // With the guide gone its handler must be gone too, or the player could no longer leave the
  // game.
  expect(back.press()).toBe(false);
});
