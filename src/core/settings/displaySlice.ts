/*
 * Keeps the theme, language and statistics currency in the Redux store and mirrors them to the
 * device as one JSON text. `hydrateDisplayPrefs` reads that text, and the reducer checks it field
 * by field before applying it; each setter changes the state and writes the whole set back.
 * Hydration overwrites what is in the state, so it has to finish before the first setter runs.
 */
import { createAsyncThunk, createSlice, type PayloadAction } from '@reduxjs/toolkit';

import { getPreference, setPreference } from '@/core/device/preferences';
import { isObject, isString } from '@/core/text/textUtils';

/**
 * Derived from the list that also checks stored values, so a new mode is added in one place.
 */
type ThemeMode = (typeof THEME_MODES)[number];

type DisplayPrefs = {
  themeMode: ThemeMode;
  language: string;
  /** For summed winnings; null means the active wallet's currency. */
  defaultStatsCurrency: string | null;
};

type DisplayState = DisplayPrefs & {
  /** The stored preferences have been applied, or there are none. */
  hydrated: boolean;
};

const THEME_MODES = ['system', 'light', 'dark'] as const;
/**
 * Codes that hydration accepts; a stored language outside this list is ignored.
 */
const LANGUAGES = ['en'];
const PREFERENCE_KEY = 'qlr_display_prefs_v1';

export const hydrateDisplayPrefs = createAsyncThunk('display/hydrate', async () => {
  // Stays outside the `try`: a failed read rejects the thunk, and the `rejected` case then ends
  // hydration with the defaults.
  const text = await getPreference(PREFERENCE_KEY);
  try {
    const stored: unknown = JSON.parse(text || 'null');
    return isObject(stored) ? stored : null;
  } catch {
    return null;
  }
});

const initialState: DisplayState = {
  themeMode: 'dark',
  language: 'en',
  defaultStatsCurrency: null,
  hydrated: false,
};

const displaySlice = createSlice({
  name: 'display',
  initialState,
  reducers: {
    setThemeMode(state, { payload }: PayloadAction<ThemeMode>) {
      state.themeMode = payload;
      store(state);
    },
    setLanguage(state, { payload }: PayloadAction<string>) {
      state.language = payload;
      store(state);
    },
    setDefaultStatsCurrency(state, { payload }: PayloadAction<string | null>) {
      state.defaultStatsCurrency = payload;
      store(state);
    },
  },
  extraReducers: (builder) => {
    builder
      .addCase(hydrateDisplayPrefs.rejected, (state) => {
        state.hydrated = true;
      })
      .addCase(hydrateDisplayPrefs.fulfilled, (state, { payload }) => {
        // Set before the early return, so that hydration also ends when nothing was stored.
        state.hydrated = true;
        if (!payload) return;
        const { themeMode, language, defaultStatsCurrency } = payload;
        // `find` returns the list's own element, which gives the unknown stored value its proper
        // type without a cast.
        state.themeMode = THEME_MODES.find((mode) => mode === themeMode) ?? state.themeMode;
        state.language = LANGUAGES.find((code) => code === language) ?? state.language;
        // Null is a valid choice here, so anything but text becomes null instead of keeping the
        // current value.
        state.defaultStatsCurrency = isString(defaultStatsCurrency) ? defaultStatsCurrency : null;
      });
  },
});

export const { setThemeMode, setLanguage, setDefaultStatsCurrency } = displaySlice.actions;
export const displayReducer = displaySlice.reducer;

/** Saves the preferences without waiting. If that fails, they still apply until the app closes. */
function store({ themeMode, language, defaultStatsCurrency }: DisplayPrefs): void {
  // Picks the three fields so that `hydrated`, which describes the current run, is not saved.
  void setPreference(PREFERENCE_KEY, JSON.stringify({ themeMode, language, defaultStatsCurrency }));
}
