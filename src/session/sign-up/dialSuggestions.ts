import { DIAL_COUNTRIES, type DialCountry } from '@/account/dialCountries';

/** The countries that a typed name, dial code, flag or two-letter code may mean. */
export function dialSuggestions(typed: string): readonly DialCountry[] {
  const query = typed.replace(/[^+A-Za-z0-9\s]/g, '').trim();
  if (!query) return DIAL_COUNTRIES;
  const lower = query.toLowerCase();
  return DIAL_COUNTRIES.filter(
    ({ name, dialCode, flag, code }) =>
      name.toLowerCase().includes(lower) ||
      dialCode.includes(query) ||
      flag.includes(typed) ||
      code.toLowerCase().includes(lower),
  );
}
