/*
 * Checks, against a mocked `expo-audio`, that `setAudioMode` skips repeated values and forgets a
 * value whose native call failed.
 */
import { setAudioModeAsync } from 'expo-audio';

import { setAudioMode } from './audio';

jest.mock('expo-audio', () => ({ setAudioModeAsync: jest.fn(async () => undefined) }));

test('the audio mode reaches the phone only when it changes, or when the last try failed', async () => {
  const phone = jest.mocked(setAudioModeAsync);
  for (const playsInSilentMode of [true, true, false, false]) await setAudioMode({ playsInSilentMode });
  expect(phone.mock.calls.map(([mode]) => mode.playsInSilentMode)).toEqual([true, false]);

  phone.mockRejectedValueOnce(new Error('No audio service.'));
  await expect(setAudioMode({ playsInSilentMode: true })).rejects.toThrow();
  await setAudioMode({ playsInSilentMode: true });
  // Two earlier calls, the rejected one and its retry make four; a remembered failure would leave
  // three.
  expect(phone).toHaveBeenCalledTimes(4);
});
