const SCREEN_WORDS = [
  ['tournament', '/user/tournaments'],
  ['browse', '/user/tournaments'],
  ['refer', '/user/refer'],
  ['deposit', '/user/wallet'],
  ['fund', '/user/wallet'],
  ['wallet', '/user/wallet'],
  ['withdraw', '/user/wallet/withdraw'],
  ['game', '/user/games'],
  ['play', '/user/games'],
  ['start', '/user/games'],
  ['kyc', '/user/account/verify-identity'],
  ['verify', '/user/account/verify-identity'],
] as const;

/** The route that a card's payload names: a full path, a path without "/user", or words, of which the first listed wins. */
export function screenRoute(payload: string): string {
  if (payload.startsWith('/')) return payload.startsWith('/user') ? payload : `/user${payload}`;
  const words = payload.toLowerCase();
  return SCREEN_WORDS.find(([word]) => words.includes(word))?.[1] ?? '/user/home';
}
