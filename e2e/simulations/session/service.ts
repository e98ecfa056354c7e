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
import type { Order } from '../simulate';

export type Reply = { readonly status: number; readonly headers: Record<string, string>; readonly body: string };

type Call = {
  readonly method: string;
  readonly path: string;
  readonly headers: Record<string, string>;
  readonly body: string;
};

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

  /** The tokens that an answer brings, by the service's rule for them. */
  function tokensFor({ path, headers }: Call, given: Reply['headers']): Reply['headers'] {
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

  return {
    /** Starts over, by these rules. */
    reset(order: Order, tokenRules: TokenRules, itsHabits: Habits): void {
      habits = itsHabits;
      now = order.clock.trueNow;
      service.world = { ...emptyWorld(now()), tokenRules };
      suspended = null;
    },

    async answer(call: Call): Promise<Reply> {
      const { method, path, headers, body } = call;
      const date = new Date(now()).toUTCString();
      if (path === '/v1/app/init-auth-data' && !headers.Authorization) askedSignedOut += 1;
      if (suspended && path === '/v1/app/init-auth-data') {
        return { status: suspended[0], headers: { date }, body: suspended[1] };
      }
      if (suspended && path === '/v1/auth/refresh_token')
        return { status: refusesRefreshWith, headers: { date }, body: NO };
      const isRefused = headers.Authorization && !sessionOfToken(service, bearerOf(headers));
      // The local service's rule for signing out is kept: an expired token is enough.
      if (habits.isStrict && isRefused && path !== '/v1/auth/logout')
        return { status: 401, headers: { date }, body: NO };
      const answer = await http.inject({ method: method as 'GET', url: path, headers, payload: body });
      const given = Object.entries(answer.headers).filter(([name]) => name.endsWith('_token'));
      const tokens = tokensFor(call, Object.fromEntries(given.map(([name, token]) => [name, String(token)])));
      return { status: answer.statusCode, headers: { date, ...tokens }, body: answer.body };
    },

    /** How often an app has asked for its session without a token. Many phones share the limit for that. */
    askedSignedOut: () => askedSignedOut,
    /** Whose session this device has, or nobody's. */
    playerOn(deviceId: string): string {
      return [...service.world.sessions.values()].find(({ device }) => device.id === deviceId)?.playerId ?? '';
    },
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
