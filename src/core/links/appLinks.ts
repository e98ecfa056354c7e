import { WEB_ORIGIN } from '@/core/settings/settings';
import { trimTrailing } from '@/core/text/textUtils';
import { applicationId } from '@/platform/appInfo';

const MAX_LINK_LENGTH = 1024;
const INVITE_CODE = /^[a-z0-9]{4,12}$/i;
const REFERRAL_CODE = /^[a-z0-9]{3,24}$/i;
const WEB_SUBDOMAINS = ['www', 'staging', 'api', 'app', 'staging-api', 'staging-app'];

type SplitLink = {
  /** Begins with "/" and does not end with one, except for the root itself. */
  readonly path: string;
  readonly query: string;
  /** Whether the link belongs to the service. */
  readonly ours: boolean;
};

/** Legacy paths and their current routes. With `more`, longer paths match too, and their rest is kept or dropped. */
const OLD_LINKS: readonly { old: string; now: string; more?: 'kept' | 'dropped' }[] = [
  { old: '/settings/security', now: '/user/security', more: 'dropped' },
  { old: '/settings/notifications', now: '/user/settings/notifications', more: 'dropped' },
  { old: '/settings', now: '/user/account' },
  { old: '/notifications', now: '/user/settings/notifications' },
  { old: '/wallet', now: '/user/wallet', more: 'kept' },
  { old: '/tournaments', now: '/user/tournaments', more: 'kept' },
  { old: '/support', now: '/user/support', more: 'kept' },
  { old: '/home', now: '/user/home' },
];

/** The upper-case code of a group's join link, or null. */
export function inviteCodeFromUrl(link: unknown): string | null {
  const split = splitLink(link);
  return split?.ours ? inviteCodeOf(split) : null;
}

/** The current route for a legacy or shared link; null when the link needs no mapping or is not ours. */
export function legacyAppPath(link: unknown): string | null {
  const split = splitLink(link);
  if (!split?.ours) return null;

  const segments = segmentsOf(split.path);
  const [first, second] = segments;
  if (segments.length === 2 && second !== undefined && /^(r|invite)$/i.test(first ?? '')) {
    return REFERRAL_CODE.test(second) ? `/invite?ref=${second.toUpperCase()}` : null;
  }

  const code = inviteCodeOf(split);
  if (code !== null) {
    const target = `/user/join/${code}`;
    return split.path === target ? null : target;
  }

  const shared = /^\/open(?=\/|$)/i.test(split.path);
  const path = shared ? split.path.slice('/open'.length) || '/' : split.path;
  for (const { old, now, more } of OLD_LINKS) {
    if (path === old) return now;
    if (more && path.startsWith(`${old}/`)) return more === 'kept' ? now + path.slice(old.length) : now;
  }
  // The app's own shared links carry what they open (the tournament's id) in the query.
  if (shared && /^\/(user|auth)(\/|$)/.test(path)) return withQuery(path, split.query);
  return null;
}

/** The route for any link of the service that the app can show, or null. */
export function inAppPath(link: unknown): string | null {
  const split = splitLink(link);
  if (!split?.ours) return null;
  const mapped = legacyAppPath(link);
  if (mapped !== null) return mapped;
  return /^\/(user|auth)\/[^/]/.test(split.path) ? withQuery(split.path, split.query) : null;
}

/** The distinct invite codes in the links of a text, in order of appearance. */
export function inviteCodesInText(text: unknown): string[] {
  const links = asText(text).match(/(?:https?|brevanto|brevanto-preview):\/\/[^\s<>"']*/gi) ?? [];
  const codes = new Set<string>();
  for (const link of links) {
    const code = inviteCodeFromUrl(trimTrailing(link, ').,!?'));
    if (code !== null) codes.add(code);
  }
  return [...codes];
}

/** Whether a path has a "." or ".." segment. The router resolves those, so the path leads elsewhere than it reads. */
export function hasDotSegment(path: string): boolean {
  return /\/(\.|%2e){1,2}(\/|$)/i.test(path);
}

function splitLink(link: unknown): SplitLink | null {
  const text = asText(link).trim();
  if (text === '' || text.length > MAX_LINK_LENGTH) return null;

  const scheme = /^([a-z][a-z0-9+.-]*):(\/\/)?/i.exec(text);
  if (scheme && !scheme[2]) return null;
  const name = scheme?.[1]?.toLowerCase();
  const rest = text.slice(scheme?.[0].length ?? 0);

  let split: SplitLink;
  if (name === undefined) {
    split = { ...splitPath(rest), ours: true };
  } else if (name !== 'http' && name !== 'https') {
    split = { ...splitPath(rest), ours: ownSchemes().includes(name) };
  } else {
    const [host = ''] = rest.split(/[/?#]/, 1);
    split = { ...splitPath(rest.slice(host.length)), ours: isOwnHost(host.toLowerCase()) };
  }
  return hasDotSegment(split.path) ? null : split;
}

function splitPath(text: string): { path: string; query: string } {
  const [beforeHash = ''] = text.split('#', 1);
  const mark = beforeHash.indexOf('?');
  const path = mark < 0 ? beforeHash : beforeHash.slice(0, mark);
  return {
    path: `/${trimTrailing(path.replace(/^\/+/, ''), '/')}`,
    query: mark < 0 ? '' : beforeHash.slice(mark + 1),
  };
}

function inviteCodeOf({ path, query }: SplitLink): string | null {
  const segments = segmentsOf(path);
  const names = segments.map((segment) => segment.toLowerCase());
  const [first, second, third] = names;

  let candidate: string | undefined;
  if (first === 'group' && second === 'join') candidate = codeParameter(query) || segments[2];
  else if (first === 'join') candidate = segments[1];
  else if (second === 'join' && (first === 'invite' || first === 'user' || first === 'open')) candidate = segments[2];
  else if (first === 'open' && second === 'user' && third === 'join') candidate = segments[3];
  return candidate !== undefined && INVITE_CODE.test(candidate) ? candidate.toUpperCase() : null;
}

function codeParameter(query: string): string {
  for (const pair of query.split('&')) {
    const [name, value = ''] = pair.split('=');
    if (name !== 'code') continue;
    try {
      return decodeURIComponent(value.replaceAll('+', ' '));
    } catch {
      return '';
    }
  }
  return '';
}

function ownSchemes(): string[] {
  const id = applicationId().toLowerCase();
  return ['brevanto', 'brevanto-preview', ...(id ? [id, `${id}.preview`] : [])];
}

/** The web app may live on the domain itself or on one of its subdomains; a port is part of the name. */
export function webDomain(): string {
  const host = WEB_ORIGIN.replace(/^https?:\/\//i, '')
    .replace(/\/.*$/, '')
    .toLowerCase();
  const subdomain = WEB_SUBDOMAINS.find((name) => host.startsWith(`${name}.`));
  return subdomain ? host.slice(subdomain.length + 1) : host;
}

export function isOwnHost(host: string): boolean {
  const domain = webDomain();
  return host === domain || WEB_SUBDOMAINS.some((name) => host === `${name}.${domain}`);
}

const asText = (value: unknown) => (typeof value === 'string' ? value : '');
const segmentsOf = (path: string) => path.split('/').filter(Boolean);
const withQuery = (path: string, query: string) => (query ? `${path}?${query}` : path);
