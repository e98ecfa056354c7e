import { now } from '@/core/device/now';
import { getPreference, removePreference, setPreference } from '@/core/device/preferences';
import { APP_VERSION } from '@/core/settings/settings';
import { isObject, isString } from '@/core/text/textUtils';

type SignupExtras = {
  readonly referral_code?: string;
  readonly signup_source?: { readonly app_version?: string; readonly heard_from?: string };
};

export const HEARD_FROM_OPTIONS = [
  { value: 'whatsapp', label: 'WhatsApp group or channel' },
  { value: 'facebook', label: 'Facebook' },
  { value: 'instagram', label: 'Instagram' },
  { value: 'tiktok', label: 'TikTok' },
  { value: 'telegram', label: 'Telegram' },
  { value: 'friend', label: 'A friend' },
  { value: 'other', label: 'Other' },
] as const;

const INVITE_KEY = 'qlr:signup_invite';
const INVITE_LIFETIME_MS = 30 * 24 * 3600 * 1000;
const MAX_CODE_LENGTH = 24;

/** The code of the invite link that the player followed, kept until a sign-up uses it. */
let invite: string | null = null;
let heardFrom: string | null = null;

export function normaliseInviteCode(text: unknown): string {
  return isString(text)
    ? text
        .replace(/[\s-]+/g, '')
        .toUpperCase()
        .slice(0, MAX_CODE_LENGTH)
    : '';
}

export function isInviteCode(text: unknown): boolean {
  return /^[A-Z0-9]{3,24}$/.test(normaliseInviteCode(text));
}

export function rememberInvite(text: unknown): void {
  if (!isInviteCode(text)) return;
  invite = normaliseInviteCode(text);
  void setPreference(INVITE_KEY, JSON.stringify({ code: invite, at: now() }));
}

/** Restores the stored invite code at start-up, unless a link has already supplied a newer one. */
export async function hydrateInvite(): Promise<void> {
  const stored = await getPreference(INVITE_KEY);
  if (!stored) return;
  const code = freshCode(stored);
  if (code) invite ??= code;
  else if (!invite) await removePreference(INVITE_KEY);
}

export function rememberedInvite(): string | null {
  return invite;
}

/** Forgets the invite code. Call it once a sign-up or sign-in has used or refused the code. */
export function clearSpentInvite(): void {
  invite = null;
  void removePreference(INVITE_KEY);
}

export function rememberHeardFrom(value: string | null): void {
  heardFrom = value;
}

export function rememberedHeardFrom(): string | null {
  return heardFrom;
}

/** The referral and attribution fields that are added to a sign-up request. */
export function signupExtras(): SignupExtras {
  const source = { ...(APP_VERSION && { app_version: APP_VERSION }), ...(heardFrom && { heard_from: heardFrom }) };
  return {
    ...(invite && { referral_code: invite }),
    ...(Object.keys(source).length > 0 && { signup_source: source }),
  };
}

function freshCode(stored: string): string | null {
  try {
    const record: unknown = JSON.parse(stored);
    if (!isObject(record) || !isString(record.code) || !isInviteCode(record.code)) return null;
    const isFresh = typeof record.at === 'number' && now() - record.at <= INVITE_LIFETIME_MS;
    return isFresh ? normaliseInviteCode(record.code) : null;
  } catch {
    return null;
  }
}
