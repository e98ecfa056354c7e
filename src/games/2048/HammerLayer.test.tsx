/*
 * Drives the hammer layer with responder events at the centres of cells and reads the selection as
 * text. The small parent holds the orientation and the selection, as the layer expects of its
 * user, so each drag starts from what the last one left.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { useState } from 'react';
import { Text } from 'react-native';

import { boardGrid } from './boardGrid';
import { HammerLayer, type Line } from './HammerLayer';

// A release plays a sound, which the test replaces with an empty function.
jest.mock('@/play/sound/SoundService', () => ({ SoundService: { play: jest.fn() } }));

const grid = boardGrid(390);

function Hammer() {
  const [orient, setOrient] = useState<Line['orient']>('row');
  const [selected, setSelected] = useState<Line | null>(null);
  return (
    <>
      <HammerLayer
        grid={grid}
        onChange={(next, line) => {
          setOrient(next);
          setSelected(line);
        }}
        orient={orient}
        selected={selected}
      />
      <Text>{selected ? `${selected.orient} ${selected.index}` : 'none'}</Text>
    </>
  );
}

test('a drag selects the row or column under the finger; a tap selects a line of the last orientation', () => {
  render(<Hammer />);
  const at = (row: number, col: number) => {
    const { x, y } = grid.centreOf(row, col);
    return { nativeEvent: { locationX: x, locationY: y } };
  };
  const layer = () => screen.getByTestId('hammer-layer');
  const drag = (from: [number, number], to: [number, number]) => {
    fireEvent(layer(), 'responderGrant', at(...from));
    // The touch alone must clear the earlier selection, before any movement.
    expect(screen.getByText('none')).toBeTruthy();
    fireEvent(layer(), 'responderMove', at(...to));
    fireEvent(layer(), 'responderRelease', at(...to));
  };
  drag([2, 0], [2, 3]);
  expect(screen.getByText('row 2')).toBeTruthy();
  // Four rows down and one column across makes a column, and the index is that of the release, 2,
  // not of the start, 1.
  drag([0, 1], [4, 2]);
  expect(screen.getByText('col 2')).toBeTruthy();
  // No distance at all, so the orientation stays "col" from the drag before.
  drag([3, 4], [3, 4]);
  expect(screen.getByText('col 4')).toBeTruthy();

  fireEvent(layer(), 'responderGrant', at(0, 0));
  fireEvent(layer(), 'responderTerminate');
  expect(screen.getByText('none')).toBeTruthy();
});
