import type { AuthUser } from '@/core/auth/authSlice';
import type { PayoutCorridor, PayoutCorridorField } from '@/wallet/payoutTypes';

/** A text for each field's key; a missing key reads as empty. */
export type FieldTexts = Readonly<Partial<Record<string, string>>>;
export type Choice = { readonly value: string; readonly label: string };

export const COUNTRY_LABELS: Readonly<Record<string, string>> = {
  US: 'United States',
  GB: 'United Kingdom',
  CA: 'Canada',
  AU: 'Australia',
  DE: 'Germany',
  FR: 'France',
  NL: 'Netherlands',
  AE: 'United Arab Emirates',
  ZA: 'South Africa',
  NG: 'Nigeria',
  GH: 'Ghana',
  KE: 'Kenya',
};

const KEYBOARDS = {
  digits: { keyboardType: 'number-pad', inputMode: 'numeric', digitsOnly: true },
  phone: { keyboardType: 'phone-pad', inputMode: 'tel', digitsOnly: false },
  email: { keyboardType: 'email-address', inputMode: 'email', digitsOnly: false },
  text: { keyboardType: 'default', inputMode: 'text', digitsOnly: false },
} as const;

type Keyboard = (typeof KEYBOARDS)[keyof typeof KEYBOARDS] & { readonly maxLength?: number };

/** A pattern that is `\d` with one quantifier. The groups are the exact count and the upper bound. */
const DIGIT_PATTERN = /^\^?\\d(?:\{(\d+)\}|\{\d+,(\d*)\}|[+*])?\$?$/;
const PREFILLS = ['first_name', 'last_name', 'email', 'phone'] as const;

export function keyboardFor(field: Pick<PayoutCorridorField, 'key' | 'type' | 'pattern'>): Keyboard {
  const digits = DIGIT_PATTERN.exec(field.pattern ?? '');
  const limit = digits?.[1] || digits?.[2];
  if (limit) return { ...KEYBOARDS.digits, maxLength: Number(limit) };
  const key = field.key.toLowerCase();
  if (digits || field.type === 'number' || key === 'account_number') return KEYBOARDS.digits;
  if (/^phone$|_phone$|mobile/.test(key)) return KEYBOARDS.phone;
  return key.includes('email') ? KEYBOARDS.email : KEYBOARDS.text;
}

/** Filters first and cuts then, so that a pasted "0123 456 789" keeps all ten digits. */
export function cleanTyped(text: string, { digitsOnly, maxLength }: Keyboard): string {
  return (digitsOnly ? text.replace(/\D/g, '') : text).slice(0, maxLength);
}

export function fieldIsVisible({ depends_on: rule }: PayoutCorridorField, values: FieldTexts): boolean {
  if (!rule) return true;
  const other = values[rule.field] ?? '';
  return typeof rule.equals === 'string' ? other === rule.equals : other !== '';
}

export function labelFor(
  field: PayoutCorridorField,
  options: readonly Choice[] | null | undefined,
  value?: string,
): string {
  if (!value) return '';
  const country = field.type === 'country_select' ? COUNTRY_LABELS[value] : undefined;
  return options?.find((option) => option.value === value)?.label ?? country ?? value;
}

export function prefillsOf({ fields }: PayoutCorridor, user: AuthUser | null | undefined): Record<string, string> {
  return Object.fromEntries(
    fields.flatMap(({ key, prefill_from_user: wanted }) => {
      const detail = PREFILLS.find((name) => name === wanted);
      const text = detail && user?.[detail];
      return text ? [[key, text]] : [];
    }),
  );
}

/** What is wrong with each visible field; empty when the form can be sent. */
export function fieldErrorsOf({ fields }: PayoutCorridor, values: FieldTexts): Record<string, string> {
  return Object.fromEntries(
    fields.flatMap((field) => {
      const value = values[field.key] ?? '';
      if (!fieldIsVisible(field, values)) return [];
      if (value === '') return field.required ? [[field.key, `${field.label} is required`]] : [];
      return matches(field.pattern, value) ? [] : [[field.key, `${field.label} format is invalid`]];
    }),
  );
}

/** The nickname of an account for which the player typed none. */
export function defaultNickname(corridor: PayoutCorridor, values: FieldTexts, holderName: string | null): string {
  const ending = (values.account_number || values.iban || '').slice(-4);
  if (!ending) return holderName ?? corridor.label;
  return holderName ? `${holderName} (****${ending})` : `${corridor.label} ****${ending}`;
}

/** A pattern that is no regular expression counts as none: the service checks the value again. */
function matches(pattern: string | null | undefined, value: string): boolean {
  try {
    return new RegExp(pattern ?? '').test(value);
  } catch {
    return true;
  }
}
