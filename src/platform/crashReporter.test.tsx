/*
 * Checks that uncaught errors reach the written file before the runtime's own handler runs, and
 * that a repeat adds no second report.
 */
import { crashReporter } from './crashReporter';
import { writeTextFile } from './textFile';

jest.mock('./textFile', () => ({ readTextFile: async () => null, writeTextFile: jest.fn(async () => {}) }));

test('an uncaught error is on the disk before the runtime ends the app, and a repeated one only once', async () => {
  const onDisk = () => JSON.parse(jest.mocked(writeTextFile).mock.lastCall?.[1] ?? '[]');
  let atTheEnd: unknown;
  // Set before `start`, so that the handler installed there still calls it; it captures what was
  // written by then.
  ErrorUtils.setGlobalHandler(() => (atTheEnd = onDisk()));
  const enablePromiseRejectionTracker = jest.fn();
  Object.assign(globalThis, {
    __DEV__: false,
    HermesInternal: { enablePromiseRejectionTracker },
    fetch: () => new Promise(() => {}),
  });
  crashReporter.start('token', { address: 'https://reports.test' });
  await new Promise(setImmediate);

  const [{ onUnhandled }] = enablePromiseRejectionTracker.mock.lastCall;
  // Both rejections share the key `rejection Not loaded`, so the second is dropped; `balance`
  // never enters the attributes.
  for (const id of [1, 2]) onUnhandled(id, { message: 'Not loaded', balance: 500 });
  ErrorUtils.getGlobalHandler()(new Error('Bad frame'), true);
  expect(atTheEnd).toEqual([
    expect.objectContaining({ name: 'rejection', attributes: { errorMessage: 'Not loaded', stack: '' } }),
    expect.objectContaining({ name: 'crash', attributes: { errorMessage: 'Bad frame', stack: expect.any(String) } }),
  ]);
});
