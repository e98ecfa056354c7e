import { countries, getEmojiFlag, type TCountryCode } from 'countries-list';

export type DialCountry = {
  /** Two capital letters. */
  readonly code: string;
  /** "+" and digits. */
  readonly dialCode: string;
  readonly flag: string;
  readonly name: string;
};

/** Made once: on a phone each plain comparison of two names would make its own. */
const alphabet = new Intl.Collator();

/** By name; a country with several dial codes stands there once for each. */
export const DIAL_COUNTRIES: readonly DialCountry[] = Object.entries(countries)
  .flatMap(([code, { name, phone }]) =>
    phone.map((digits) => ({ code, dialCode: `+${digits}`, flag: getEmojiFlag(code as TCountryCode), name })),
  )
  .sort((a, b) => alphabet.compare(a.name, b.name));
