import { randomUUID } from 'node:crypto';

import type { FastifyInstance, FastifyReply, FastifyRequest } from 'fastify';
import jwt from 'jsonwebtoken';

import type { Player } from '../seed/players';
import type { Service } from '../service';
import { Refusal } from './refusal';
import { TOKEN_KEY } from './tokenKey';

export type Device = { readonly id: string; readonly platform: string; readonly address: string };

/** One signed-in device of one player. */
export type Session = {
  readonly id: string;
  readonly playerId: string;
  readonly device: Device;
  readonly startedAt: number;
  /** The newest refresh token that was used or replaced. It is void now, as all older ones are. */
  refreshUsed: number;
};

export type Tokens = { readonly access: string; readonly refresh: string };

/** How strict a service is with tokens. The app gets on with every combination. */
export type TokenRules = {
  /** What a new pair of tokens voids: nothing, the refresh tokens before it, or the access tokens too. */
  readonly newPairVoids: 'nothing' | 'refresh' | 'all';
  /** A refresh token that is void counts as stolen, and its session ends. */
  readonly reuseEndsSession: boolean;
};

type Claims = {
  readonly kind: 'access' | 'refresh' | 'biometric';
  readonly sub: string;
  readonly session: string;
  readonly device: Device;
  /** Identifies the service run that issued the token; see `sessionOf`. */
  readonly run: string;
  /** Grows when the player's password changes, which ends every older token. */
  readonly password: number;
  readonly turn: number;
  readonly iat: number;
  readonly exp: number;
};

const LIFE_SECONDS = { access: 15 * 60, refresh: 60 * 24 * 3600, biometric: 365 * 24 * 3600 } as const;

declare module 'fastify' {
  interface FastifyRequest {
    session: Session | null;
  }
}

/**
 * Identifies the caller of each request, and sends new tokens once the access token is past half its lifetime. The
 * sign-in and sign-out endpoints issue their own.
 */
export function installSessions(api: FastifyInstance, service: Service): void {
  api.decorateRequest('session', null);
  api.addHook('onRequest', async (request, reply) => {
    const claims = readToken(service, bearerOf(request), 'access');
    if (!claims) return;
    request.session = sessionOf(service, claims);
    const renews = !request.url.startsWith('/v1/auth/');
    if (request.session && renews && claims.exp - service.clock.now() / 1000 < LIFE_SECONDS.access / 2) {
      sendTokens(reply, issueTokens(service, request.session));
    }
  });
}

/** The player behind a request, or 401. */
export function signedIn(service: Service, request: FastifyRequest): Player {
  const player = request.session && service.world.players.get(request.session.playerId);
  if (!player) throw new Refusal(401, 'Please sign in again.');
  return player;
}

/** The session that a socket's access token belongs to. */
export function sessionOfToken(service: Service, token: string): Session | null {
  const claims = readToken(service, token, 'access');
  return claims && sessionOf(service, claims);
}

/** The session that signing out ends. An expired access token is proof enough: it can take access away, not give it. */
export function sessionToEnd(service: Service, request: FastifyRequest): Session | null {
  const claims = readToken(service, bearerOf(request), 'access', { ignoreExpiration: true });
  return claims && sessionOf(service, claims);
}

export function bearerOf(request: FastifyRequest): string {
  return /^Bearer (.+)$/i.exec(request.headers.authorization ?? '')?.[1] ?? '';
}

/** Opens a session for a player on a device, and ends that device's previous session. */
export function openSession(service: Service, player: Player, device: Device): Session {
  for (const session of service.world.sessions.values()) {
    if (device.id !== '' && session.device.id === device.id) endSession(service, session);
  }
  const session: Session = {
    id: randomUUID(),
    playerId: player.user.id,
    device,
    startedAt: service.clock.now(),
    refreshUsed: 0,
  };
  service.world.sessions.set(session.id, session);
  return session;
}

export function endSession(service: Service, session: Session): void {
  service.world.sessions.delete(session.id);
  service.world.endedSessions.add(session.id);
  service.sockets.in(session.id).disconnectSockets();
}

/** Ends every session and every stored credential of a player, except the `spared` session. */
export function endAllSessions(service: Service, player: Player, spared: Session | null = null): void {
  player.passwordVersion += 1;
  for (const session of service.world.sessions.values()) {
    if (session.playerId === player.user.id && session !== spared) endSession(service, session);
  }
}

export function issueTokens(service: Service, session: Session, accessSeconds?: number): Tokens {
  if (service.world.tokenRules.newPairVoids !== 'nothing') session.refreshUsed += 1;
  return {
    access: sign(service, session, 'access', accessSeconds),
    refresh: sign(service, session, 'refresh'),
  };
}

export function sendTokens(reply: FastifyReply, tokens: Tokens): void {
  reply.header('access_token', tokens.access);
  reply.header('refresh_token', tokens.refresh);
}

export function deviceOf(request: FastifyRequest): Device {
  const { device_id: id, device_platform: platform } = request.headers;
  return { id: String(id ?? ''), platform: String(platform ?? ''), address: request.ip };
}

/**
 * The session of a valid refresh token. Each token works once, and using it invalidates all that were issued before.
 * After a biometric sign-in, the app's stored credential is also its session's refresh token.
 */
export function spendRefreshToken(service: Service, token: string): Session | null {
  const biometric = readToken(service, token, 'biometric');
  const claims = biometric ?? readToken(service, token, 'refresh');
  const session = claims && sessionOf(service, claims);
  if (!session || biometric) return session;
  if (claims.turn <= session.refreshUsed) {
    if (service.world.tokenRules.reuseEndsSession) endSession(service, session);
    return null;
  }
  session.refreshUsed = claims.turn;
  return session;
}

/**
 * The player of a stored biometric credential. It outlives its session, sign-out and rotation,
 * because the app keeps the one that it enrolled with; it ends when the device is revoked.
 */
export function playerOfBiometricToken(service: Service, token: string): Player | null {
  const claims = readToken(service, token, 'biometric');
  if (!claims) return null;
  const revocations = [claims.device.id, 'all'].map((id) =>
    service.world.security.revokedAt.get(`${claims.sub} ${id}`),
  );
  if (revocations.some((at) => at !== undefined && claims.iat * 1000 <= at)) return null;
  return service.world.players.get(claims.sub) ?? null;
}

export function issueBiometricToken(service: Service, session: Session): string {
  return sign(service, session, 'biometric');
}

/**
 * A token of this run needs its session. One of an earlier run (before a restart or a reset) brings its
 * session back, so that seeded players stay signed in; players who signed up since are gone with their records.
 */
function sessionOf(service: Service, claims: Claims): Session | null {
  const { sessions, endedSessions, run, tokenRules } = service.world;
  const known = sessions.get(claims.session);
  const isVoid =
    tokenRules.newPairVoids === 'all' && claims.kind === 'access' && known && claims.turn < known.refreshUsed;
  if (isVoid) return null;
  if (known || claims.run === run || endedSessions.has(claims.session)) return known ?? null;
  const { session: id, sub: playerId, device, iat, turn, kind } = claims;
  const refreshUsed = kind === 'refresh' ? turn - 1 : turn;
  const session: Session = { id, playerId, device, startedAt: iat * 1000, refreshUsed };
  sessions.set(session.id, session);
  return session;
}

function sign(service: Service, session: Session, kind: Claims['kind'], seconds: number = LIFE_SECONDS[kind]): string {
  const iat = Math.floor(service.clock.now() / 1000);
  const claims: Claims = {
    kind,
    sub: session.playerId,
    session: session.id,
    device: session.device,
    run: service.world.run,
    password: service.world.players.get(session.playerId)?.passwordVersion ?? 0,
    turn: session.refreshUsed + (kind === 'refresh' ? 1 : 0),
    iat,
    exp: iat + seconds,
  };
  return jwt.sign(claims, TOKEN_KEY);
}

function readToken(
  service: Service,
  token: string,
  kind: Claims['kind'],
  options: jwt.VerifyOptions = {},
): Claims | null {
  try {
    const claims = jwt.verify(token, TOKEN_KEY, {
      ...options,
      algorithms: ['HS256'],
      clockTimestamp: Math.floor(service.clock.now() / 1000),
    }) as unknown as Claims;
    const player = service.world.players.get(claims.sub);
    // A session that a password change has spared keeps its tokens, even if that change's answer was lost.
    const isCurrent = player?.passwordVersion === claims.password || service.world.sessions.has(claims.session);
    return claims.kind === kind && isCurrent ? claims : null;
  } catch {
    return null;
  }
}
