/*
 * Judges a password in two separate ways: rules that decide whether it may be used, and a score
 * from 0 to 4 for display. evaluatePassword does both in one pass, and passwordRejectionReason
 * turns its first failed rule into a sentence. The set of common words is built once, when the
 * module loads, and is shared by all calls. Null and undefined count as an empty password.
 */
import { MAX_PASSWORD_LEN, MIN_PASSWORD_LEN } from '@/core/constants';

type PasswordLabel = 'Weak' | 'Fair' | 'Good' | 'Strong';

export type PasswordEvaluation = {
  readonly ok: boolean;
  /**
   * The order matters: passwordRejectionReason reports the first entry that failed.
   */
  readonly rules: readonly { readonly key: string; readonly label: string; readonly passed: boolean }[];
  /** Strength for display: 0 to 4. */
  readonly score: number;
  readonly label: PasswordLabel;
};

/**
 * Indexed by score, so it needs five entries. Scores 0 and 1 share a label.
 */
const LABELS: readonly PasswordLabel[] = ['Weak', 'Weak', 'Fair', 'Good', 'Strong'];

/** Common passwords, in lower case. The short ones already fail on length and only affect the rule list shown. */
const COMMON_PASSWORDS = new Set(
  [
    '123 1234 12345 123456 1234567 12345678 123456789 1234567890 0123456789 987654321 87654321 654321 54321',
    '111111 11111111 000000 112233 121212 2020 2021 2022 2023 2024 2025 2026',
    'pass pass123 pass1234 passwd password password1 password12 password123 passw0rd p@ssword p@ssw0rd',
    'admin admin1 admin123 admin1234 administrator root root123 system system123 test test1 test123 test1234 tester',
    'default default1 guest guest123 user user123 welcome welcome1 welcome123 letmein letmein1',
    'qwerty qwerty1 qwerty12 qwerty123 qwerty1234 qwertyuiop qwerty! qwert qwe123 qweasd qweasdzxc qazwsx qazwsxedc',
    'asdf asdfgh asdfghjkl asdf1234 asd123 zxcvbn zxcvbnm zxc123 1q2w3e 1q2w3e4r 1q2w3e4r5t 1qaz2wsx',
    'abc123 abcd1234 abcdef aaaaaa xxxxxx',
    'love iloveyou iloveyou1 iloveyou2 iloveu loveyou lovely loveme mylove',
    'batman superman spiderman ironman starwars pokemon football soccer baseball basketball hockey arsenal',
    'monkey monkey1 monkey123 dragon dragon1 dragon123 tiger tiger123 lion lion123 eagle kitty elephant shadow shadow1',
    'master master1 master123 secret secret1 secret123 magic wizard unicorn princess princess1 angel angel123 baby',
    'sunshine sunshine1 flower hello hello1 hello123',
    'michael jennifer jessica daniel david ashley charlie emmanuel',
    'google google123 facebook facebook1 apple apple123 samsung samsung1 microsoft nokia huawei twitter instagram',
    'whatsapp yahoo gmail',
    'money money1 money123 cash cash123 dollar dollar123 naira naira123 cedi bank bank123 wallet',
    'fuck fuckyou fuckyou1 fuckoff shit asshole bitch',
    'brevanto brevanto1 brevanto123 qlr qlr123 qlr1234',
    'game game123 gamer gamer123 gaming player player1 player123 winner winner123',
    'nigeria nigeria1 nigeria123 naija naija123 lagos lagos123 abuja ghana ghana123 accra',
  ].flatMap((line) => line.split(' ')),
);

/**
 * Taken after the set has dropped repeated words.
 */
export const COMMON_PASSWORDS_COUNT = COMMON_PASSWORDS.size;

export function isCommonPassword(text: string | null | undefined): boolean {
  // Trimming and lower-casing apply to this lookup alone. ' QWERTY123 ' is found as 'qwerty123',
  // while evaluatePassword measures its length with the spaces, as 11.
  return COMMON_PASSWORDS.has((text ?? '').trim().toLowerCase());
}

/** A password is valid by its length and by not being common. Character classes only raise its strength score. */
export function evaluatePassword(text: string | null | undefined): PasswordEvaluation {
  const password = text ?? '';
  const longEnough = password.length >= MIN_PASSWORD_LEN;
  // An empty text isn't in the set, so without the length check an untouched field would show this
  // rule as passed.
  const notCommon = password.length > 0 && !isCommonPassword(password);
  const rules = [
    {
      key: 'length',
      label: `${MIN_PASSWORD_LEN} characters or more`,
      passed: longEnough && password.length <= MAX_PASSWORD_LEN,
    },
    { key: 'notCommon', label: 'Not a commonly used password', passed: notCommon },
  ];
  // The upper limit plays no part here: a password that is too long still gets its strength,
  // although ok is false.
  const score = notCommon && longEnough ? strength(password) : 0;
  return { ok: rules.every((rule) => rule.passed), rules, score, label: LABELS[score] ?? 'Weak' };
}

/** The first broken rule as a sentence, or null when the password may be used. */
export function passwordRejectionReason(text: string | null | undefined): string | null {
  // '123456' breaks both rules and is reported as too short, because length comes first.
  const broken = evaluatePassword(text).rules.find((rule) => !rule.passed);
  if (!broken) return null;
  if (broken.key === 'notCommon') return 'This password is too common — please choose something less guessable';
  // The length rule covers both ends, so the text is measured again to tell which one was broken.
  return (text ?? '').length > MAX_PASSWORD_LEN
    ? `Password must be ${MAX_PASSWORD_LEN} characters or fewer`
    : `Password must be at least ${MIN_PASSWORD_LEN} characters`;
}

/**
 * Expects a password that is long enough and not common, and returns 1 to 4.
 */
function strength(password: string): number {
  const { length } = password;
  // The underscore belongs to no character class.
  const kinds = [/[a-z]/, /[A-Z]/, /[0-9]/, /[^\w]/].filter((kind) => kind.test(password)).length;
  // The longest case is tested first. 'green_mango_tree' has 16 characters but one class, so it
  // falls through to 3; with a space for one underscore it has two classes and gets 4.
  if (length >= 16 && kinds >= 2) return 4;
  if (length >= 14) return 3;
  // 'mangroves77' earns 2 with 11 characters and two classes, 'mangrovetree' with 12 characters
  // and one class.
  return length >= 12 || (length >= 10 && kinds >= 2) ? 2 : 1;
}
