/*
 * Runs the display reducer on stored payloads and on a theme change, with the preference module
 * mocked so that nothing reaches the device.
 */
import { setPreference } from '@/core/device/preferences';

import { displayReducer, hydrateDisplayPrefs, setThemeMode } from './displaySlice';

jest.mock('@/core/device/preferences');

const initial = displayReducer(undefined, { type: 'start' });

// 'blue' and 'fr' aren't among the accepted values, so the defaults stay. A null payload means
// nothing usable was stored, yet it must still set `hydrated`.
test.each([
  [
    { themeMode: 'blue', language: 'fr' },
    { themeMode: 'dark', language: 'en', defaultStatsCurrency: null },
  ],
  [
    { themeMode: 'system', defaultStatsCurrency: 'GHS' },
    { themeMode: 'system', defaultStatsCurrency: 'GHS' },
  ],
  [null, { themeMode: 'dark' }],
])('stored choices %p', (payload, expected) => {
  const state = displayReducer(initial, { type: hydrateDisplayPrefs.fulfilled.type, payload });
  expect(state).toMatchObject({ ...expected, hydrated: true });
});

test('a preference is stored at once, without the hydrated flag', () => {
  displayReducer(initial, setThemeMode('light'));
  expect(setPreference).toHaveBeenCalledWith(
    'qlr_display_prefs_v1',
    JSON.stringify({ themeMode: 'light', language: 'en', defaultStatsCurrency: null }),
  );
});
