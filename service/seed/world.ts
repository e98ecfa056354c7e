/*
 * Puts together the records of one run from the seeds for platform, players, purses and groups.
 * The players come first, because purses and groups are made from them and have to use the same
 * ids. What players do later, such as sessions, codes and files, starts out as empty maps and
 * sets.
 */
import { randomUUID } from 'node:crypto';

import type { Attempt } from '../areas/attempts';
import type { EmailCode } from '../areas/emailCodes';
import type { Challenge } from '../areas/signIn';
import type { SocialGrant } from '../areas/socialSignIn';
import type { TryLog } from '../http/limits';
import type { Session } from '../http/sessions';
import { seedGroups, type Group } from './groups';
import { seedPlatform, type Platform } from './platform';
import { seedPlayers, type Player } from './players';
import { seedPurses, type Purse } from './wallets';

/** All records of one run, by the id that finds them. */
export type World = {
  /** Differs in every run, so that tokens of an earlier one are known. */
  readonly run: string;
  readonly platform: Platform;
  readonly players: Map<string, Player>;
  readonly sessions: Map<string, Session>;
  readonly endedSessions: Set<string>;
  readonly tries: TryLog;
  readonly emailCodes: Map<string, EmailCode>;
  readonly challenges: Map<string, Challenge>;
  readonly socialGrants: Map<string, SocialGrant>;
  readonly purses: Map<string, Purse>;
  readonly groups: Map<string, Group>;
  readonly attempts: Map<string, Attempt>;
  /** Players' files by their key. */
  readonly files: Map<string, { readonly type: string; readonly bytes: Buffer }>;
};

/**
 * Takes the time as a parameter and passes the same moment to players and groups, so that their
 * dates agree.
 */
export function seedWorld(now: number): World {
  const players = seedPlayers(now);
  return {
    run: randomUUID(),
    platform: seedPlatform(),
    players,
    sessions: new Map(),
    endedSessions: new Set(),
    tries: new Map(),
    emailCodes: new Map(),
    challenges: new Map(),
    socialGrants: new Map(),
    purses: seedPurses(players.values()),
    groups: seedGroups([...players.keys()], now),
    attempts: new Map(),
    files: new Map(),
  };
}
