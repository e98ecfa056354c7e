/*
 * Tests how game art is addressed, bundled, prefetched and fitted to the device. Each test loads
 * the art modules anew through `freshStart`, so what they remember, such as warmed games or a
 * lowered tier, doesn't pass from one test to the next. The device's memory, window shape and
 * image cache are faked through `mockDevice`, which a test can change before or after loading.
 */
import { setPreference } from '@/core/device/preferences';

type Modules = typeof import('./gameArt') &
  typeof import('./graphicsTier') &
  typeof import('./shippedArt') &
  typeof import('./artReadiness') &
  typeof import('./runnerFrames');

/**
 * The name has to begin with "mock", or Jest refuses its use in the factories below. They read it
 * at each call, so a replaced value or function takes effect at once.
 */
const mockDevice = { memory: null as number | null, isWide: false, prefetch: jest.fn(async (_url: string) => true) };
jest.mock('@/platform/deviceFacts', () => ({ totalMemory: () => mockDevice.memory }));
jest.mock('@/platform/windowSize', () => ({ isWindowWide: () => mockDevice.isWide }));
jest.mock('@/platform/imageCache', () => ({ prefetchImage: (url: string) => mockDevice.prefetch(url) }));
// The number 9 marks the bundled low-resolution scene, and the test of scene URLs looks for it.
jest.mock('@assets/games/backgrounds/2048-scene-lo.webp', () => ({ __esModule: true, default: 9 }), { virtual: true });

/** Reloads the art and tier modules with the given settings, as after an app start. */
function freshStart(settings: Record<string, string> = {}): Modules {
  jest.resetModules();
  jest.doMock('@/core/settings/settings', () => ({
    AUDIO_CDN_BASE: 'https://art.test/v',
    ART_CACHE_VERSION: 'default',
    ...settings,
  }));
  // Required only now, after the reset and the mocked settings, or the modules would still see the
  // earlier ones.
  return {
    ...require('./gameArt'),
    ...require('./graphicsTier'),
    ...require('./shippedArt'),
    ...require('./artReadiness'),
    ...require('./runnerFrames'),
  };
}

beforeEach(() => {
  Object.assign(mockDevice, { memory: null, isWide: false, prefetch: jest.fn(async () => true) });
});

test('addresses of art', () => {
  const art = freshStart();
  expect(art.pieceArt('water-tube.png')).toBe('https://art.test/v/games/pieces/water-tube.webp');
  // An empty name gives no address, and an unknown game gives an empty list.
  expect([art.pieceArt(''), art.gameArtUrls('unknown')]).toEqual([null, []]);
  // Any version but "default" is added as an encoded query, so "v 2" becomes "v%202".
  expect(freshStart({ ART_CACHE_VERSION: 'v 2' }).charArt('deza-idle')).toBe(
    'https://art.test/v/games/characters/deza-idle.webp?v=v%202',
  );
  expect(freshStart({ AUDIO_CDN_BASE: '' }).gameArtUrls('2048')).toEqual([]);
  expect(art.gameArtUrls('vavadi-rozi').map((url) => url.split('/').at(-1))).toEqual([
    'vavadi-rozi-scene-1.webp',
    ...[17, 18, 19, 20, 22, 23, 24, 25].map((frame) => `juni-run-${frame}.webp`),
    'juni-hero.webp',
  ]);
  expect(art.deferredGameArtUrls('zevova-duvi')).toHaveLength(26);
  // A count of 0 still gives frame 1, so a runner has at least one picture.
  expect([art.runnerFrameIds('golem-run', 6), art.runnerFrameIds('new', 0)]).toEqual([[1, 2, 3, 4, 5, 6], [1]]);
});

test.each(['vavadi-rozi', 'rivu-zizi', 'zevova-duvi'])(
  '%s starts and changes its biome without the network',
  (slug) => {
    const art = freshStart();
    const scenes = [1, 2, 3, 4, 5, 6, 7, 8].map((biome) => art.sceneArt(`${slug}-scene-${biome}`) ?? '');
    // Portraits and villains are left out: they aren't required to be ready without the network.
    const poses = art.deferredGameArtUrls(slug).filter((url) => !/portrait|villain/.test(url));
    // Collects the URLs that are not ready, so that a failure names them.
    expect([...art.gameArtUrls(slug), ...scenes, ...poses].filter((url) => !art.isArtReady(url))).toEqual([]);
  },
);

test("a scene's URL follows the window's shape and the tier, and its low-resolution twin is bundled", () => {
  mockDevice.memory = 3 * 1024 ** 3;
  const art = freshStart();
  const scene = (name: string) => art.shapedScene(name)?.split('/').at(-1);
  expect([scene('2048-scene'), scene('water-sort-scene-v2'), scene('vuriv-izure-scene')]).toEqual([
    '2048-scene-lo.webp',
    'water-sort-scene-v2-lo.webp',
    'vuriv-izure-scene-lo.webp',
  ]);
  mockDevice.isWide = true;
  // In a wide window "2048-scene" keeps its only name, while "vuriv-izure-scene" loses its "-lo":
  // there the shape counts for more than the tier.
  expect([scene('2048-scene'), scene('water-sort-scene-v2'), scene('vuriv-izure-scene')]).toEqual([
    '2048-scene-lo.webp',
    'water-sort-scene-v2-wide-lo.webp',
    'vuriv-izure-scene-wide.webp',
  ]);
  const at = (file: string) => `https://other.test/a/games/backgrounds/${file}`;
  // The lookup ignores the host and the query. The full scene isn't bundled itself but has a twin;
  // the low-resolution file is bundled and has no twin of its own.
  expect([art.localArtFor(at('2048-scene.webp')), art.localTwinFor(at('2048-scene.webp?v=3'))]).toEqual([null, 9]);
  expect([art.localArtFor(at('2048-scene-lo.webp')), art.localTwinFor(at('2048-scene-lo.webp'))]).toEqual([9, null]);
});

test('prefetching fetches each missing picture once and finishes although some never load', async () => {
  jest.useFakeTimers();
  const art = freshStart();
  mockDevice.prefetch.mockImplementation(async (url) => {
    if (url.includes('t3')) throw new Error('offline');
    return !url.includes('t4');
  });
  // Two calls at once must share their fetches.
  const both = Promise.all([art.prefetchGameArt('2048'), art.prefetchGameArt('2048')]);
  // The two pictures that fail hold the prefetch open until its limit of 8000 ms, so one
  // millisecond earlier the game is not warmed yet.
  await jest.advanceTimersByTimeAsync(7999);
  expect(art.isGameArtWarmed('2048')).toBe(false);
  await jest.advanceTimersByTimeAsync(1);
  expect([await both, art.isGameArtWarmed('2048')]).toEqual([[true, true], true]);
  // Eight pictures take seven fetches over both calls, as one is ready without any. The picture
  // that throws and the one that reports false stay unready.
  expect(mockDevice.prefetch).toHaveBeenCalledTimes(7);
  expect(art.gameArtUrls('2048').map(art.isArtReady)).toEqual([true, true, true, false, false, true, true, true]);
  jest.useRealTimers();
});

test("the preference overrides the device's tier, and slow frames step the tier down once", async () => {
  // An unknown stored value must not decide the tier, which then comes from the device.
  await setPreference('qlr:graphics', 'nonsense');
  const art = freshStart();
  const play = (frameMs: number, frames: number) => {
    for (let frame = 0; frame < frames; frame += 1) art.reportFrame(frameMs);
  };
  // None of these three runs may lower the tier: a steady 22 ms, a burst of only 20 slow frames,
  // and frames as long as 300 ms.
  play(22, 100);
  play(100, 20);
  play(300, 100);
  expect(art.currentTier()).toBe('high');
  // One millisecond more per frame, held for 90 frames, is enough to step down.
  play(23, 90);
  expect([art.currentTier(), art.currentSettings().ambientFx]).toEqual(['low', false]);
  await art.setGraphicsPref('best');
  expect(art.currentTier()).toBe('high');
  await art.setGraphicsPref('auto');
  // The single step down has been used, so even 60 ms frames now leave the tier high.
  play(60, 90);
  expect(art.currentTier()).toBe('high');
  await art.setGraphicsPref('smooth');

  const next = freshStart();
  // Gives the reloaded modules a turn of the event loop to read the stored "smooth" preference.
  await new Promise(setImmediate);
  expect(next.currentTier()).toBe('low');
  // The low tier halves a count and rounds a half up: 7 gives 3.5 and so 4, and 1 stays 1.
  expect([10, 7, 1].map((count) => next.scaledCount(count, 'low'))).toEqual([5, 4, 1]);
  expect([
    next.classifyTier({ memory: 4 * 1024 ** 3, cores: 4 }),
    next.classifyTier({ memory: null, cores: 8 }),
  ]).toEqual(['low', 'high']);
});
