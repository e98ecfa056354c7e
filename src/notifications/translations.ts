/*
 * Looks up interface texts by key in the language held in the store. `useT` reads that language
 * and returns a function for the component to call, which passes its key through `tStatic` and the
 * `TRANSLATIONS` table. A missing text doesn't throw: the search goes on to English, the caller's
 * fallback and at last the key.
 */
import { isString } from '@/core/text/textUtils';
import { useAppSelector } from '@/store/hooks';

/** Texts by language code, then by key. */
export const TRANSLATIONS: Readonly<Record<string, Readonly<Record<string, string>>>> = {
  en: {
    'displaySettings.title': 'Display & language',
    'displaySettings.themeSection': 'Appearance',
    'displaySettings.themeSystem': 'Match system',
    'displaySettings.themeLight': 'Light',
    'displaySettings.themeDark': 'Dark',
    'displaySettings.themeHint': 'Choose how Brevanto looks. "Match system" follows your phone\'s setting.',
    'displaySettings.languageSection': 'Language',
    'displaySettings.languageHint': 'More languages are on the way. English is the only option for now.',
    'displaySettings.statsCurrencySection': 'Default stats currency',
    'displaySettings.statsCurrencyAuto': 'Match active wallet',
    'displaySettings.statsCurrencyHint':
      'The currency we use to summarise winnings and lifetime stats. Per-wallet balances always show in their own currency.',
    'displaySettings.graphicsSection': 'Game graphics',
    'displaySettings.graphicsAuto': 'Auto',
    'displaySettings.graphicsSmooth': 'Smooth',
    'displaySettings.graphicsBest': 'Best',
    'displaySettings.graphicsHint':
      'Auto picks the right level for your phone and lightens the effects if a game starts to slow down. Smooth always uses the lighter art and fewer effects. Best keeps the full art and effects. Your scores are judged the same way in every mode.',
    'displaySettings.outpostSensSection': 'Zirazud Uzuder aiming',
    'displaySettings.outpostSensHint':
      'How far the view turns when you swipe. A higher step means a small swipe travels further, so you can reach a soldier at the edge of the screen with a short flick; a lower step is for fine aim. It never changes the game or your score, so it is allowed in paid games too. You can also change it from the Sens button while you play.',
    'connectivity.offline': 'No internet connection',
    'connectivity.offlineHint': 'Reconnect to keep playing.',
    'connectivity.slow': 'Slow connection',
    'connectivity.slowHint': 'Things might take a little longer than usual.',
  },
};

/**
 * Has the same language codes as `TRANSLATIONS`, but no type ties the two, so a new language has
 * to be added to both.
 */
export const LANGUAGE_DISPLAY_NAMES: Readonly<Record<string, string>> = { en: 'English' };

/** The text in this language, else in English, else the fallback, else the key itself. */
function tStatic(language: string, key: string, fallback?: string): string {
  // The order of the array is the order of preference. For a language without a table,
  // 'connectivity.slow' gives undefined first and then the English 'Slow connection'; a key found
  // nowhere, with no fallback, comes back as it is.
  return [TRANSLATIONS[language]?.[key], TRANSLATIONS.en?.[key], fallback].find(isString) ?? key;
}

/** `tStatic` in the language that the player chose. */
export function useT(): (key: string, fallback?: string) => string {
  // Selects the language alone, so a change of language renders the component again with new
  // texts.
  const language = useAppSelector(({ display }) => display.language);
  // A new function on each render, so an effect that lists it as a dependency would run each time.
  return (key, fallback) => tStatic(language, key, fallback);
}
