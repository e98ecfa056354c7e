import { getLocales } from 'expo-localization';

/** The player's languages, the preferred one first, such as "en-NG". */
export function preferredLocales(): string[] {
  return getLocales().map((locale) => locale.languageTag);
}

/** The regions of the preferred languages, then the phone's own region setting. */
export function preferredRegions(): string[] {
  const locales = getLocales();
  return [...locales.map((locale) => locale.languageRegionCode), locales[0]?.regionCode].filter(
    (region) => region != null,
  );
}
