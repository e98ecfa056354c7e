import { fastify } from 'fastify';
import jwt from 'jsonwebtoken';
import { Server } from 'socket.io';

import { profileRoutes } from '../../../service/areas/account/profile';
import { platformRoutes } from '../../../service/areas/platform/platformRoutes';
import { signInRoutes } from '../../../service/areas/session/signIn';
import { installDeviceRules } from '../../../service/http/devices';
import { installEnvelope } from '../../../service/http/envelope';
import { Refusal } from '../../../service/http/refusal';
import {
  endSession,
  installSessions,
  issueTokens,
  sessionOfToken,
  signedIn,
  type TokenRules,
} from '../../../service/http/sessions';
import type { Service } from '../../../service/service';
import { emptyWorld } from '../../../service/world';
import { HOUR_MS } from '../../../src/core/time/durations';
import type { Call, Reply } from '../line';
import type { Order } from '../simulate';

/** How a service differs from the local one, beside its `TokenRules`. */
export type Habits = {
  /**
   * Which answers bring new tokens, beside those of sign-ins and refreshes: to requests whose access token is past half its
   * lifetime, or all. With 'access' they bring no refresh token, and the one from the sign-in can be used again and again.
   */
  readonly renews: 'late' | 'always' | 'access';
  /** Any request with an access token that isn't valid gets a 401, even where none is needed. */
  readonly isStrict: boolean;
};

/** What the phone's HTTP client takes from its cache for an hour, unless the request forbids it. Gateways may do so too. */
const CACHED = 'GET /v1/feature-flags';
const CACHE_MS = HOUR_MS;

type Verdict = readonly [status: number, body: string];

const NO = JSON.stringify({ success: false, message: 'This account is suspended.' });
/** The ways in which a service may say, to an app that asks for its session, that there is none any more. */
const NO_SESSION: readonly [Verdict, ...Verdict[]] = [
  [401, NO],
  [403, NO],
  [404, NO],
  [410, NO],
  [422, NO],
  [200, NO],
  [200, JSON.stringify({ success: true, data: {} })],
  [200, JSON.stringify({ success: true, data: { appInitData: { APP_API_VERSION: '1' } } })],
];

/** The local service's sessions and routes, without a network. */
export async function createSessionService() {
  let now = () => 0;
  const clock = { now: () => now(), present: () => now(), set: () => {}, at: <T>(_: number, work: () => T) => work() };
  const service: Service = { sockets: new Server(), clock, mail: () => {}, areas: [], world: emptyWorld(0) };
  const http = fastify();
  installEnvelope(http);
  installDeviceRules(http);
  installSessions(http, service);
  for (const routes of [platformRoutes, signInRoutes, profileRoutes]) routes(http, service);
  // What a wrong PIN or password gets on many services, and no token helps.
  http.post('/v1/pin', async (request) => {
    signedIn(service, request);
    throw new Refusal(401, 'That PIN is not right.');
  });
  await http.inject('/');

  let habits: Habits = { renews: 'late', isStrict: false };
  let suspended: Verdict | null = null;
  let refusesRefreshWith = 401;
  let askedSignedOut = 0;
  let chance = (_share: number) => false;
  let cached: { readonly reply: Reply; readonly at: number } | null = null;
  /** A late request of a killed app has voided the tokens of the next one, which can't know. */
  let isVoidedByKilled = false;

  /** The tokens that an answer brings, by the service's rule for them. */
  function tokensFor({ path, headers }: Call, given: Record<string, string>): Record<string, string> {
    if (habits.renews === 'access') {
      for (const session of service.world.sessions.values()) session.refreshUsed = 0;
      const isSignIn = path.startsWith('/v1/auth/login') || 'used_biometric_auth' in headers;
      if (!isSignIn && path !== '/v1/app/init-auth-data') delete given.refresh_token;
    }
    const session = sessionOfToken(service, bearerOf(headers));
    if (habits.renews !== 'always' || !session || given.access_token || path.startsWith('/v1/auth/')) return given;
    const { access: access_token, refresh: refresh_token } = issueTokens(service, session);
    return { access_token, refresh_token };
  }

  async function handle(call: Call): Promise<Reply> {
    const { method, path, headers, body } = call;
    if (path === '/v1/app/init-auth-data' && !headers.Authorization) askedSignedOut += 1;
    if (suspended && path === '/v1/app/init-auth-data') return { status: suspended[0], body: suspended[1] };
    if (suspended && path === '/v1/auth/refresh_token') return { status: refusesRefreshWith, body: NO };
    const isRefused = headers.Authorization && !sessionOfToken(service, bearerOf(headers));
    // The local service's rule for signing out is kept: an expired token is enough.
    if (habits.isStrict && isRefused && path !== '/v1/auth/logout') return { status: 401, body: NO };
    const answer = await http.inject({ method: method as 'GET', url: path, headers, payload: JSON.stringify(body) });
    const given = Object.entries(answer.headers).filter(([name]) => name.endsWith('_token'));
    const tokens = tokensFor(call, Object.fromEntries(given.map(([name, token]) => [name, String(token)])));
    return { status: answer.statusCode, headers: tokens, body: answer.body };
  }

  /** An old answer, from the phone's HTTP client unless the request forbids that, or from a gateway. */
  function fromCache({ method, path, headers }: Call): Reply | null {
    const ageMs = now() - (cached?.at ?? -Infinity);
    const isForbidden = headers['Cache-Control'] === 'no-cache';
    if (!cached || `${method} ${path}` !== CACHED || ageMs > CACHE_MS || (isForbidden && chance(0.5))) return null;
    const date = new Date(cached.at).toUTCString();
    const age = isForbidden && { age: String(Math.floor(ageMs / 1000)) };
    return {
      ...cached.reply,
      headers: { date, ...age },
      gist: `from ${isForbidden ? "a gateway's" : "the phone's"} cache`,
    };
  }

  /** Whose session this device has, or nobody's. */
  const playerOn = (deviceId: string) =>
    [...service.world.sessions.values()].find(({ device }) => device.id === deviceId)?.playerId ?? '';

  return {
    playerOn,
    /** Starts over, by these rules. */
    reset({ time, dice }: Order, tokenRules: TokenRules, itsHabits: Habits): void {
      habits = itsHabits;
      now = time.now;
      chance = (share) => dice.chance('cache', share);
      service.world = { ...emptyWorld(now()), tokenRules };
      suspended = null;
      cached = null;
      isVoidedByKilled = false;
    },

    async answer(call: Call): Promise<Reply> {
      const old = fromCache(call);
      if (old) return old;
      const { sender, method, path } = call;
      const before = playerOn('phone');
      const reply = await handle(call);
      const hasTokens = reply.headers?.access_token !== undefined;
      const hasEnded = before !== '' && playerOn('phone') === '';
      if (hasTokens || (hasEnded && !sender.isAlive)) isVoidedByKilled = !sender.isAlive;
      // Answers with tokens may never be cached.
      const isKept = `${method} ${path}` === CACHED && reply.status === 200 && !hasTokens;
      if (isKept && sender.isAlive) cached = { reply, at: now() };
      return { ...reply, gist: hasTokens ? 'with new tokens' : '' };
    },

    /** How often an app has asked for its session without a token. Many phones share the limit for that. */
    askedSignedOut: () => askedSignedOut,
    isVoidedByKilled: () => isVoidedByKilled,
    ownerOf: (token: string) => String(jwt.decode(token)?.sub),

    /** The player may not play any more, so that their sessions end. */
    suspend({ dice }: Order): string {
      suspended = dice.pick('says no', NO_SESSION);
      refusesRefreshWith = dice.pick('refuses', [401, 403]);
      for (const session of service.world.sessions.values()) endSession(service, session);
      return `${refusesRefreshWith}, ${suspended.join(' ')}`;
    },
    pardon: () => void (suspended = null),
  };
}

function bearerOf({ Authorization = '' }: Call['headers']): string {
  return Authorization.replace('Bearer ', '');
}
