/*
 * Presses three chips in an enabled and then in a disabled tray, and compares the calls that reach
 * the two handlers.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';

import { BoosterTray } from './BoosterTray';

test('a chip arms or fires its booster, unless none is left or the tray is disabled', () => {
  const pressed: string[] = [];
  const tray = (disabled: boolean) => (
    <BoosterTray
      armed={null}
      disabled={disabled}
      inventory={{ hammer: 2, shuffle: 1 }}
      kinds={['hammer', 'shuffle', 'blast']}
      onArm={(kind) => pressed.push(`arm ${kind}`)}
      onFire={(kind) => pressed.push(`fire ${kind}`)}
    />
  );
  const pressAll = () => {
    // `blast` is absent from the inventory, which must read as none left.
    for (const label of ['Hammer booster, 2 left', 'Shuffle booster, 1 left', 'Blast booster, none left'])
      fireEvent(screen.getByLabelText(label), 'accessibilityAction');
  };
  render(tray(false));
  pressAll();
  screen.rerender(tray(true));
  pressAll();
  // The hammer needs a target, so it is armed, while the shuffle fires directly. The second round,
  // with the tray disabled, adds nothing.
  expect(pressed).toEqual(['arm hammer', 'fire shuffle']);
});
