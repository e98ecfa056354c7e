import { hasDotSegment } from '@/core/links/appLinks';

const POST_LOGIN_REDIRECT_FALLBACK = '/user/home';
const MAX_ROUTE_LENGTH = 512;

const RETURNABLE = [
  '/user/home',
  '/user/tournaments',
  '/user/games',
  '/user/join',
  '/user/groups',
  '/user/messages',
  '/user/notifications',
];

/** Whether a route may open by itself after a sign-in; nothing that moves money or changes the account may. */
export function isReturnableRoute(value: unknown): value is string {
  if (typeof value !== 'string') return false;
  const route = value.trim();
  if (route === '' || route.length > MAX_ROUTE_LENGTH) return false;
  if (/^\/(\/|%2f|%5c)|\\/.test(route) || hasControlCharacter(route)) return false;
  const [path = ''] = route.split(/[?#]/, 1);
  if (hasDotSegment(path)) return false;
  return RETURNABLE.some((prefix) => path === prefix || path.startsWith(`${prefix}/`));
}

type RouteParams = Readonly<Record<string, unknown>>;

/** The route text for a path and its parameters; those that the path already spells out are left off. */
export function buildRouteIntent(pathname: unknown, params?: RouteParams | null): string {
  if (typeof pathname !== 'string' || !pathname.startsWith('/')) return '';
  const pairs = Object.entries(params ?? {}).flatMap(([name, value]) => {
    if (pathname.includes(`/${String(value)}`)) return [];
    // The router keeps parameters of its own that are not text, such as `initial: false` after a push with an anchor.
    const values = [value].flat().filter((one) => typeof one === 'string');
    return values.map((one) => `${encodeURIComponent(name)}=${encodeURIComponent(one)}`);
  });
  const route = pairs.length ? `${pathname}?${pairs.join('&')}` : pathname;
  return route.length > MAX_ROUTE_LENGTH ? pathname : route;
}

/** Where a fresh sign-in lands. */
export function resolvePostLoginTarget(candidate: unknown): string {
  return isReturnableRoute(candidate) ? candidate.trim() : POST_LOGIN_REDIRECT_FALLBACK;
}

function hasControlCharacter(text: string): boolean {
  return Array.from(text).some((character) => character < ' ' || character === '\u007f');
}
