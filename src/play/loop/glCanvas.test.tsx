/*
 * Runs the canvas helpers without a real GL context: device facts, graphics settings and the fiber
 * hooks are mocked. The tests change `mockDevice` to set the pixel ratio and cap, and call the
 * captured frame callback by hand to play frames.
 */
import { render, renderHook } from '@testing-library/react-native';

import { GlFrameloop, GlSurfaceRepair, useGlCanvasSurface } from './glCanvas';

/**
 * Jest lifts `jest.mock` above the imports and lets its factories use outer variables only if
 * their names begin with `mock`. The factories read this object at call time, so each case can
 * change it.
 */
const mockDevice = { isPhysical: true, ratio: 3, cap: 2 };
jest.mock('@/platform/deviceFacts', () => ({ isPhysicalDevice: () => mockDevice.isPhysical }));
jest.mock('@/platform/windowSize', () => ({ pixelRatio: () => mockDevice.ratio }));
jest.mock('@/play/art/graphicsTier', () => ({ currentSettings: () => ({ glDprCap: mockDevice.cap }) }));

/**
 * Holds the callback that the last rendered component passed to `useFrame`.
 */
let mockFrame: (state: object) => void = () => undefined;
const mockCanvas = { setFrameloop: jest.fn(), invalidate: jest.fn() };
jest.mock('@react-three/fiber', () => ({
  useFrame: (onFrame: typeof mockFrame) => {
    mockFrame = onFrame;
  },
  useThree: (select: (state: typeof mockCanvas) => unknown) => select(mockCanvas),
}));

// Ratio 3 under cap 2 gives scale 1.5 and an inset of 50 * (1 - 1 / 1.5) = 16.67 %. A device that
// isn't physical has cap 1, whatever the tier says, so its scale is the full 2.625.
test.each([
  [{ isPhysical: true, ratio: 1.5, cap: 1.5 }, '0', undefined],
  [{ isPhysical: true, ratio: 3, cap: 2 }, '16.67', 1.5],
  [{ isPhysical: false, ratio: 2.625, cap: 2 }, '30.95', 2.625],
])("a canvas on %j is limited to the device's pixel-ratio cap", (device, inset, scale) => {
  Object.assign(mockDevice, device);
  const { style } = renderHook(useGlCanvasSurface).result.current;
  expect(parseFloat(String(style.top))).toBeCloseTo(Number(inset), 1);
  expect(style.transform).toEqual(scale && [{ scale }]);
});

test('a new context or size resets the renderer for 45 frames; a resting game draws on demand', () => {
  render(<GlSurfaceRepair />);
  const resetState = jest.fn();
  // Plays frames with one context and width, and returns how many resets they caused. `splice(0)`
  // also empties the record for the next call.
  const draw = (context: string, width: number, frames: number) => {
    for (let frame = 0; frame < frames; frame += 1)
      mockFrame({ gl: { getContext: () => context, resetState }, size: { width, height: 9 } });
    return resetState.mock.calls.splice(0).length;
  };
  // The third run uses up 10 of the 45 frames for context `b`; the fourth changes nothing, so it
  // gets only the remaining 35.
  expect([draw('a', 5, 60), draw('a', 6, 60), draw('b', 6, 10), draw('b', 6, 60)]).toEqual([45, 45, 10, 35]);

  const { rerender } = render(<GlFrameloop active />);
  rerender(<GlFrameloop active={false} />);
  expect([mockCanvas.setFrameloop.mock.calls, mockCanvas.invalidate.mock.calls.length]).toEqual([
    [['always'], ['demand']],
    1,
  ]);
});
