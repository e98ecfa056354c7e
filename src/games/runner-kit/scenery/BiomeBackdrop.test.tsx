/*
 * Walks the backdrop through three biomes on fake timers and reads the layers' uris, bottom first.
 * No art loads here: `fadeFor` calls the top layer's `onLoaded` itself and then lets time pass.
 */
import { act, render, screen } from '@testing-library/react-native';

import { ArtImage } from '@/play/art/ArtImage';

import { BiomeBackdrop } from './BiomeBackdrop';

const mockFetchAhead = jest.fn();
jest.mock('@/play/art/artReadiness', () => ({ ensureArtReady: (url: string) => mockFetchAhead(url) }));
jest.mock('@/play/art/gameArt', () => ({
  RUNNER_BIOME_COUNT: 8,
  // Cuts a scene name down to its number, so "game-scene-8" reads as "8" below.
  sceneArt: (name: string) => name.split('-').at(-1),
  tieredScene: (name: string) => name,
}));

test('a new scene lies over the last fully shown one until it has faded in, and the next is fetched ahead', () => {
  jest.useFakeTimers();
  const layers = () => screen.UNSAFE_getAllByType(ArtImage);
  const scenes = () => layers().map(({ props }) => props.uri);
  const enter = (biome: number) => screen.rerender(<BiomeBackdrop biome={biome} slug="game" />);
  const fadeFor = (ms: number) => {
    act(() => layers().at(-1)?.props.onLoaded());
    act(() => jest.advanceTimersByTime(ms));
  };

  render(<BiomeBackdrop biome={-3} slug="game" />);
  fadeFor(650);
  enter(7);
  // Stops short of the 650 ms fade, so scene 1 must still lie underneath.
  fadeFor(300);
  expect(scenes()).toEqual(['1', '8']);
  // Biome 9 wraps to scene 2 and replaces the half-faded 8. No load is reported, so even 5000 ms
  // must not retire scene 1.
  enter(9);
  act(() => jest.advanceTimersByTime(5000));
  expect(scenes()).toEqual(['1', '2']);
  fadeFor(650);
  expect(scenes()).toEqual(['2']);
  expect(mockFetchAhead.mock.calls.flat()).toEqual(['2', '1', '3']);
  jest.useRealTimers();
});
