import { randomUUID } from 'node:crypto';

import { newAccountRecords } from './areas/account/records';
import { newHomeRecords } from './areas/home/records';
import { newMessagingRecords } from './areas/messaging/records';
import { newNotificationsRecords } from './areas/notifications/records';
import { newSecurityRecords } from './areas/security/records';
import type { EmailCode } from './areas/session/emailCodes';
import type { Challenge } from './areas/session/signIn';
import type { SocialGrant } from './areas/session/socialSignIn';
import { newTournamentsRecords } from './areas/tournaments/records';
import { newWalletRecords } from './areas/wallet/records';
import { newLedger } from './core/ledger';
import { runDueJobs, type Timeline } from './core/timeline';
import type { TryLog } from './http/limits';
import type { Session, TokenRules } from './http/sessions';
import { fundPlayers, roundOffBalances } from './seed/balances';
import { seedHeavyPast } from './seed/heavyPast';
import { seedPlatform } from './seed/platform';
import { seedPlayers } from './seed/players';
import type { Service } from './service';

/** All records of one run. */
export type World = ReturnType<typeof emptyWorld>;

/** The seeded players, and nothing that they have done. */
export function emptyWorld(now: number) {
  const timeline: Timeline = [];
  const tries: TryLog = new Map();
  return {
    /** A new id for each run of the service, by which tokens of an earlier run are recognised. */
    run: randomUUID(),
    /** False while the past is being seeded, which open apps must not hear as news. */
    live: false,
    platform: seedPlatform(),
    players: seedPlayers(now),
    ledger: newLedger(),
    timeline,
    tries,
    tokenRules: { newPairVoids: 'nothing', reuseEndsSession: false } as TokenRules,
    sessions: new Map<string, Session>(),
    endedSessions: new Set<string>(),
    emailCodes: new Map<string, EmailCode>(),
    challenges: new Map<string, Challenge>(),
    socialGrants: new Map<string, SocialGrant>(),
    /** Players' files by their key. */
    files: new Map<string, { readonly type: string; readonly bytes: Buffer }>(),
    security: newSecurityRecords(),
    notifications: newNotificationsRecords(),
    account: newAccountRecords(),
    wallet: newWalletRecords(),
    tournaments: newTournamentsRecords(),
    messaging: newMessagingRecords(),
    home: newHomeRecords(),
  };
}

/** Replaces the world with a new one that has a past, as of the clock's present. */
export function seedWorld(service: Service, { heavy = false } = {}): void {
  service.clock.at(service.clock.now(), () => {
    service.world = emptyWorld(service.clock.now());
    fundPlayers(service);
    if (heavy) seedHeavyPast(service);
    for (const area of service.areas) {
      area.seed?.(service);
      runDueJobs(service);
    }
    roundOffBalances(service);
    service.world.live = true;
  });
}
