import type { AuthUser } from '../../src/core/auth/authSlice';
import { referralCodeOf } from '../../src/home/referralTypes';
import { digestOf, hashPassword } from '../http/passwords';

type OptionalField = '_id' | 'deletion_status';

/** The app's user record, complete and open to change. */
type StoredUser = { -readonly [Field in Exclude<keyof AuthUser, OptionalField>]: NonNullable<AuthUser[Field]> } & {
  /** Sent as empty once a closure is cancelled: the app keeps a field that an answer leaves out. */
  deletion_status?: 'PENDING' | 'ANONYMISED' | '';
};

export type Player = {
  readonly user: StoredUser;
  /** Empty for a player who only signs in through a provider, and for the seeded company. */
  passwordHash: string;
  passwordVersion: number;
  /** Base32, empty while the second factor is off. */
  totpSecret: string;
  /** The digests of the codes, written in capitals without the dash. */
  backupCodes: string[];
  /** The half minute of the last authenticator code used; each serves once. */
  totpStepUsed: number;
  /** The invite code that this player gives to friends. */
  readonly referralCode: string;
  /** The player who brought this one in, or empty. */
  referredBy: string;
  readonly createdAt: number;
  /** A seeded player whom the service plays itself: joins, scores and chats. */
  isRival: boolean;
  isElite: boolean;
  /** How far the identity verification has come. */
  kycStatus: 'NONE' | 'PENDING' | 'IN_REVIEW' | 'APPROVED' | 'REJECTED';
};

const DEMO_PASSWORD = 'Brevanto-demo-1';
export const DEMO_PIN = '2580';

/** What a newcomer signs in with. All seeded players have this password; sade@brevanto.test also a second factor. */
export const DEMO_ACCOUNTS = [
  { email: 'ada@brevanto.test', password: DEMO_PASSWORD, pin: DEMO_PIN, note: 'plays in naira' },
  { email: 'kofi@brevanto.test', password: DEMO_PASSWORD, pin: DEMO_PIN, note: 'plays in cedis' },
  { email: 'nneka@brevanto.test', password: DEMO_PASSWORD, pin: DEMO_PIN, note: 'has no date of birth yet' },
] as const;
const DEMO_TOTP_SECRET = 'JBSWY3DPEHPK3PXPJBSWY3DPEHPK3PXP';

const SEEDED = [
  { first: 'Ada', last: 'Obi', username: 'ada_plays', country: 'NG', phone: '+2348030000001' },
  { first: 'Kofi', last: 'Mensah', username: 'kofi_m', country: 'GH', phone: '+233240000002' },
  { first: 'Sade', last: 'Bello', username: 'sade_two', country: 'NG', phone: '+2348030000003', secondFactor: true },
  { first: 'Tunde', last: 'Ajayi', username: 'tunde_a', country: 'NG', phone: '+2348030000004' },
  { first: 'Ama', last: 'Owusu', username: 'ama.o', country: 'GH', phone: '+233240000005' },
  { first: 'Chidi', last: 'Eze', username: 'chidi77', country: 'NG', phone: '+2348030000006' },
  { first: 'Zainab', last: 'Musa', username: 'zeezee', country: 'NG', phone: '+2348030000007' },
  { first: 'Yaw', last: 'Boateng', username: 'yaw_b', country: 'GH', phone: '+233240000008' },
  { first: 'Emeka', last: 'Nwosu', username: 'emeka_n', country: 'NG', phone: '+2348030000009' },
  { first: 'Funke', last: 'Adeyemi', username: 'funke.a', country: 'NG', phone: '+2348030000010' },
  { first: 'Ibrahim', last: 'Sani', username: 'ibro9', country: 'NG', phone: '+2348030000011' },
  { first: 'Temi', last: 'Coker', username: 'temi_c', country: 'NG', phone: '+2348030000012' },
  { first: 'Uche', last: 'Okafor', username: 'uche_plays', country: 'NG', phone: '+2348030000013' },
  { first: 'Halima', last: 'Yusuf', username: 'halima_y', country: 'NG', phone: '+2348030000014' },
  { first: 'Dayo', last: 'Falade', username: 'dayo_f', country: 'NG', phone: '+2348030000015' },
  { first: 'Efua', last: 'Asante', username: 'efua_a', country: 'GH', phone: '+233240000016' },
  { first: 'Kwame', last: 'Darko', username: 'kwame.d', country: 'GH', phone: '+233240000017' },
  { first: 'Abena', last: 'Ofori', username: 'abena_o', country: 'GH', phone: '+233240000018' },
  { first: 'Kojo', last: 'Appiah', username: 'kojo22', country: 'GH', phone: '+233240000019' },
  { first: 'Nneka', last: 'Ibe', username: 'nneka_i', country: 'NG', phone: '+2348030000020', noDateOfBirth: true },
] as const;

/** The first seeded players, and the one without a date of birth, are for people to sign in with. The rest are rivals. */
const PEOPLE = 3;

let demoPasswordHash = '';

export function seedPlayers(now: number): Map<string, Player> {
  demoPasswordHash ||= hashPassword(DEMO_PASSWORD);
  const players = SEEDED.map((seed, index) => {
    const secondFactor = 'secondFactor' in seed;
    const noDateOfBirth = 'noDateOfBirth' in seed;
    const player = newPlayer({
      id: seededId(index + 1),
      email: `${seed.first.toLowerCase()}@brevanto.test`,
      firstName: seed.first,
      lastName: seed.last,
      phone: seed.phone,
      countryCode: seed.country,
      dateOfBirth: noDateOfBirth ? '' : `199${index % 10}-04-1${index % 10}`,
      now: now - (index + 1) * 30 * 86_400_000,
    });
    player.user.username = seed.username;
    player.user.team_handle_required = false;
    player.user.is_email_verified = 'Yes';
    player.user.has_password = true;
    player.isRival = index >= PEOPLE && !noDateOfBirth;
    player.passwordHash = demoPasswordHash;
    if (secondFactor) {
      player.totpSecret = DEMO_TOTP_SECRET;
      player.backupCodes = ['ABCDEFGHJK', 'LMNPQRSTUV', 'WXYZ234567'].map(digestOf);
      player.user.enabled_2fa = 'Yes';
      player.user.backup_codes_remaining = player.backupCodes.length;
    }
    return player;
  });
  return new Map(players.map((player) => [player.user.id, player]));
}

/** The same id in every run, so that a token given out before a restart still names its player. */
export function seededId(number: number): string {
  return `65b${String(number).padStart(21, '0')}`;
}

export type NewPlayer = {
  readonly id: string;
  readonly email: string;
  readonly firstName: string;
  readonly lastName: string;
  readonly phone: string;
  readonly countryCode: string;
  readonly dateOfBirth: string;
  readonly now: number;
};

export function newPlayer(facts: NewPlayer): Player {
  return {
    user: {
      id: facts.id,
      email: facts.email,
      first_name: facts.firstName,
      middle_name: '',
      last_name: facts.lastName,
      username: '',
      avatar: '',
      phone: facts.phone,
      country_code: facts.countryCode,
      date_of_birth: facts.dateOfBirth,
      date_of_birth_can_correct: facts.dateOfBirth !== '',
      legal_name_locked: false,
      legal_name_confirmed: false,
      has_password: false,
      team_handle_required: false,
      must_change_password: 'No',
      enabled_biometric: 'No',
      pin_set: 'No',
      transaction_biometric_set: 'No',
      transaction_webauthn: 'No',
      enabled_2fa: 'No',
      is_email_verified: 'No',
      is_phone_verified: 'No',
      is_admin: 'No',
      is_staff: 'No',
      backup_codes_remaining: 0,
      loginProvider: 'email',
    },
    passwordHash: '',
    passwordVersion: 0,
    totpSecret: '',
    backupCodes: [],
    totpStepUsed: 0,
    referredBy: '',
    referralCode: referralCodeOf(facts.id),
    createdAt: facts.now,
    isRival: false,
    isElite: false,
    kycStatus: 'NONE',
  };
}
