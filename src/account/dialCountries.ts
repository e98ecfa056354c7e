import { countries, getEmojiFlag, type TCountryCode } from 'countries-list';

import { compareNames } from '@/core/text/compareNames';

export type DialCountry = {
  /** Two capital letters. */
  readonly code: string;
  /** "+" and digits. */
  readonly dialCode: string;
  readonly flag: string;
  readonly name: string;
};

/** By name; a country with several dial codes stands there once for each. */
export const DIAL_COUNTRIES: readonly DialCountry[] = Object.entries(countries)
  .flatMap(([code, { name, phone }]) =>
    phone.map((digits) => ({ code, dialCode: `+${digits}`, flag: getEmojiFlag(code as TCountryCode), name })),
  )
  .sort((a, b) => compareNames(a.name, b.name));

export const DEFAULT_DIAL: DialCountry = findByIso('NG') ?? {
  code: 'NG',
  dialCode: '+234',
  flag: '🇳🇬',
  name: 'Nigeria',
};

export function findByIso(code: string | null | undefined): DialCountry | undefined {
  const wanted = code?.trim().toUpperCase();
  return DIAL_COUNTRIES.find((country) => country.code === wanted);
}

/** `iso` settles a dial code that several countries share; otherwise the first by name has it. */
export function findByDial(dialCode: string, iso = ''): DialCountry | undefined {
  const sharing = DIAL_COUNTRIES.filter((country) => country.dialCode === dialCode);
  return sharing.find(({ code }) => code === iso.trim().toUpperCase()) ?? sharing[0];
}

/** Splits an international number at the longest dial code that it begins with. */
export function splitE164(text: string): { readonly dialCode: string; readonly number: string } | undefined {
  const phone = text.replace(/\s/g, '');
  const [dialCode] = DIAL_COUNTRIES.map((country) => country.dialCode)
    .filter((start) => phone.startsWith(start))
    .sort((a, b) => b.length - a.length);
  return dialCode ? { dialCode, number: phone.slice(dialCode.length) } : undefined;
}

export function searchCountries(typed: string): readonly DialCountry[] {
  const query = typed.trim().toLowerCase();
  return DIAL_COUNTRIES.filter(({ name, dialCode, code }) =>
    [name, dialCode, code].some((text) => text.toLowerCase().includes(query)),
  );
}
