/*
 * Tests how the stored sensitivity is read at load and how it gives way to a choice. Each test
 * loads a fresh copy of the module and decides itself when the read finishes.
 */
import { deferred } from '@/core/testing/deferred';

/** The module as a new app run loads it, with the stored value still on its way. */
function start() {
  const read = deferred<string | null>();
  const setPreference = jest.fn(async () => true);
  // The module reads storage while loading, so the registry is cleared and the mock set before it
  // is required.
  jest.resetModules();
  jest.doMock('@/core/device/preferences', () => ({ getPreference: () => read.promise, setPreference }));
  const preference = jest.requireActual<typeof import('./lookSensitivity')>('./lookSensitivity');
  async function arrive(text: string | null): Promise<void> {
    read.resolve(text);
    // The module attached its handler to this promise first, so it has run when this await
    // continues.
    await read.promise;
  }
  return { ...preference, arrive, setPreference };
}

test.each([
  ['4', 2.2],
  ['0', 0.6],
  [null, 1],
  ['', 1],
  ['5', 1],
  ['-1', 1],
  ['2.5', 1],
  ['abc', 1],
])('a stored %p gives the multiplier %p', async (text, multiplier) => {
  const { arrive, sensitivityMultiplier } = start();
  await arrive(text);
  expect(sensitivityMultiplier()).toBe(multiplier);
});

test('a choice is stored, and a late read does not overwrite it', async () => {
  const { arrive, currentSensitivity, setOutpostSensitivity, setPreference } = start();
  // Chosen before the read arrives, which is the order under test.
  await setOutpostSensitivity(1);
  await arrive('4');
  expect(currentSensitivity()).toBe(1);
  expect(setPreference).toHaveBeenCalledWith('qlr:outpost:sens', '1');
});
