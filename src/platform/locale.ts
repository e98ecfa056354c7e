import { getLocales } from 'expo-localization';

/** The regions of the preferred languages, then the phone's own region setting. */
export function preferredRegions(): string[] {
  const locales = getLocales();
  return [...locales.map((locale) => locale.languageRegionCode), locales[0]?.regionCode].filter(
    (region) => region != null,
  );
}
