/*
 * Turns a user record and the player's edits into what the profile editor shows, checks and saves.
 * Edits stay apart from the record: seedForm gives the base values, and laying the edits over them
 * gives the form. changesOf reduces the edits to the fields worth sending, and validateProfile
 * tests that reduced username and phone, so the rules see the text in the shape in which it is
 * sent. Nothing here keeps state; each function works from the user and edits passed to it.
 */
import { MONTHS, parseDateOfBirth } from '@/account/ageRules';
import { DEFAULT_DIAL, type DialCountry, findByDial, findByIso, splitE164 } from '@/account/dialCountries';
import type { UserFields } from '@/account/profileApi';
import type { AuthUser } from '@/core/auth/authSlice';

/**
 * Derived from the list, so a field added to TEXT_FIELDS must also get a seed value in seedForm
 * before the code compiles.
 */
type TextField = (typeof TEXT_FIELDS)[number];
/**
 * The number excludes the dial code; changesOf joins the two again.
 */
type Phone = { readonly number: string; readonly country: DialCountry };

export type EditProfileForm = Readonly<Record<TextField, string>> & { readonly phone: Phone };

/** What the player has touched. Every other field follows the user record, also when that changes. */
export type Edits = Partial<EditProfileForm>;

/**
 * An error without a field belongs to no single input.
 */
export type FormError = { readonly field?: string; readonly message: string };

/**
 * Inclusive and counted before trimming: 50 characters pass, 51 fail.
 */
export const NAME_MAX = 50;
export const USERNAME_RULE = '3-24 chars: letters, numbers, dot, underscore, dash';

/**
 * Grouped because a locked legal name keeps all three out of the save.
 */
const NAME_FIELDS = ['first_name', 'middle_name', 'last_name'] as const;
const TEXT_FIELDS = [...NAME_FIELDS, 'username', 'avatar'] as const;
const HIDDEN_YEAR = '••••';

export function seedForm(user: AuthUser): EditProfileForm {
  return {
    first_name: user.first_name ?? '',
    middle_name: user.middle_name ?? '',
    last_name: user.last_name ?? '',
    username: user.username ?? '',
    avatar: user.avatar ?? '',
    phone: seedPhone(user.phone ?? '', user.country_code?.toUpperCase() ?? ''),
  };
}

/**
 * Any phone edit counts here, even one that ends at the stored number. This can therefore be true
 * while changesOf returns an empty object.
 */
export function hasChanges(user: AuthUser, edits: Edits): boolean {
  return edits.phone !== undefined || TEXT_FIELDS.some((field) => isChanged(user, edits, field));
}

/** The first rule that the form breaks. */
export function validateProfile(user: AuthUser, edits: Edits): FormError | undefined {
  const form = { ...seedForm(user), ...edits };
  // Only a changed username is tested: a team name can be longer than a player's.
  const { username = '', phone } = changesOf(user, edits);
  // An unchanged short name passes, so a record that already holds a one-letter name does not
  // block other edits.
  const isTooShort = (field: 'first_name' | 'last_name') =>
    !user.legal_name_locked && isChanged(user, edits, field) && form[field].trim().length < 2;
  // Order matters, since only the first broken rule is reported. The username pattern can demand
  // lower case because changesOf has already trimmed and lowered it: " Ada.O" is tested as
  // "ada.o". The pattern also accepts an empty username, which is what an unchanged one defaults
  // to.
  const rules: readonly (readonly [isBroken: boolean, field: string, message: string])[] = [
    [!/^([a-z0-9._-]{3,24})?$/.test(username), 'username', `Username must be ${USERNAME_RULE}`],
    [form.first_name.length > NAME_MAX, 'first_name', 'First name is too long'],
    [form.last_name.length > NAME_MAX, 'last_name', 'Last name is too long'],
    [form.middle_name.length > NAME_MAX, 'middle_name', 'Middle name is too long'],
    [isTooShort('first_name'), 'first_name', 'Enter your first name as on your bank account'],
    [isTooShort('last_name'), 'last_name', 'Enter your last name as on your bank account'],
    [
      phone !== undefined && !/^\+\d{7,15}$/.test(phone),
      'phone',
      'Enter a valid phone number for the selected country',
    ],
  ];
  const broken = rules.find(([isBroken]) => isBroken);
  return broken && { field: broken[1], message: broken[2] };
}

/** The body of the save: the changed fields alone. An emptied number leaves the stored phone as it is. */
export function changesOf(user: AuthUser, edits: Edits): UserFields {
  const changes: Partial<Record<TextField | 'phone', string>> = {};
  for (const field of user.legal_name_locked ? [] : NAME_FIELDS) {
    if (isChanged(user, edits, field)) changes[field] = edits[field]?.trim();
  }
  if (isChanged(user, edits, 'username')) changes.username = edits.username?.trim().toLowerCase();
  if (isChanged(user, edits, 'avatar')) changes.avatar = edits.avatar;
  // An empty number short-circuits to a falsy value, so no bare dial code is sent. Otherwise +234
  // and 8012345678 give +2348012345678, whose 13 digits fit the 7 to 15 that validateProfile
  // allows.
  const phone = edits.phone?.number && edits.phone.country.dialCode + edits.phone.number;
  if (phone && phone !== user.phone) changes.phone = phone;
  return changes;
}

export function maskedDateOfBirth(stored: string, showsYear: boolean): string {
  const date = parseDateOfBirth(stored);
  // A date that can't be parsed may still contain the year, so the raw text appears only when the
  // year may be shown.
  if (!date) return showsYear ? stored : HIDDEN_YEAR;
  // Months count from 1 and the array from 0: month 3 reads MONTHS[2].
  return `${date.day} ${MONTHS[date.month - 1]} ${showsYear ? date.year : HIDDEN_YEAR}`;
}

/**
 * A missing stored value equals an empty one, so typing into a blank field and clearing it again
 * is no change. The comparison is untrimmed.
 */
function isChanged(user: AuthUser, edits: Edits, field: TextField): boolean {
  return edits[field] !== undefined && edits[field] !== (user[field] ?? '');
}

function seedPhone(stored: string, countryCode: string): Phone {
  const digits = stored.replace(/\D/g, '');
  // Older records hold Nigerian and Ghanaian numbers without the plus.
  const split = splitE164(stored) ?? (/^(234\d{10}|233\d{9})$/.test(digits) ? splitE164(`+${digits}`) : undefined);
  if (split) return { number: split.number, country: findByDial(split.dialCode, countryCode) ?? DEFAULT_DIAL };
  // No dial code was recognised, so all digits stay in the number: "024 123 4567" becomes
  // 0241234567, with Ghana for GH and the default country for other codes.
  return { number: digits, country: (countryCode === 'GH' && findByIso('GH')) || DEFAULT_DIAL };
}
