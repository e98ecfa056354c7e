/*
 * Answers the HTTP requests of a simulated app with the service's own entry rules, over a line
 * that can lose, refuse or delay them. `request` draws the luck of a request from the dice, waits
 * the way there, lets `serve` and `handle` do the work, and waits the way back before it settles
 * as axios would. `inviteTo` and `play` act on the same world without that line. The service's
 * clock follows the true time, not what a phone believes it to be.
 */
import { AsyncResource } from 'node:async_hooks';

import { AxiosError, type AxiosResponse, type InternalAxiosRequestConfig } from 'axios';
import * as v from 'valibot';

import { beginAttempt, finishAttempt } from '../../service/areas/play/attemptRules';
import { groupsOf, memberOf, visibleGroup } from '../../service/areas/tournaments/groups';
import { groupSnapshot } from '../../service/areas/tournaments/groupView';
import { joinChoice, joinTournament } from '../../service/areas/tournaments/join';
import { startGroup } from '../../service/areas/tournaments/lifecycle';
import { offerById } from '../../service/areas/tournaments/offers';
import type { Group } from '../../service/areas/tournaments/records';
import { topUpFor } from '../../service/areas/tournaments/rivals';
import { myGroupRows } from '../../service/areas/tournaments/rowViews';
import type { Clock } from '../../service/core/clock';
import { playerById, rivalsOf } from '../../service/core/players';
import { runDueJobs } from '../../service/core/timeline';
import { Refusal } from '../../service/http/refusal';
import { fundPlayers } from '../../service/seed/balances';
import type { Service } from '../../service/service';
import { emptyWorld } from '../../service/world';
import type { PhoneClock } from './phoneClock';
import type { Order } from './simulate';

/** What becomes of one request. */
type Luck = {
  /**
   * A lost request never reaches the service, but a lost answer leaves its work done: the player
   * may have joined while the app hears only of a network error. A refused one is answered with
   * 429 before any join is tried.
   */
  readonly lost: 'request' | 'answer' | 'refused' | null;
  readonly thereMs: number;
  /**
   * For a lost request this runs from the moment of sending, as `thereMs` isn't waited for.
   */
  readonly backMs: number;
};

const TIMEOUT_MS = 30_000;
const ORIGIN = 'http://service';

/** The local service's own rules for entering, behind a line that loses and delays what it carries. */
export function createEntriesService({ dice, clock, note }: Order, onJoin: (group: Group, isPaid: boolean) => void) {
  const service: Service = {
    sockets: undefined as never,
    clock: serviceClock(clock),
    areas: [],
    mail: () => {},
    world: emptyWorld(clock.trueNow()),
  };
  fundPlayers(service);
  // Read when a request leaves, so one that is already under way keeps the luck it has drawn.
  let isCalm = false;

  function luckOf(subject: string): Luck {
    const quick = {
      lost: null,
      thereMs: dice.between(`${subject} there`, 40, 300),
      backMs: dice.between(`${subject} back`, 40, 300),
    };
    // A roll of 30 is quick, 55 loses the request, 70 loses the answer, 85 is refused and 95 is
    // slow.
    const kind = dice.between(subject, 1, 100);
    if (isCalm || kind <= 50) return quick;
    if (kind <= 62) return { ...quick, lost: 'request', backMs: dice.pick(`${subject} end`, [300, 4000, TIMEOUT_MS]) };
    if (kind <= 82) return { ...quick, lost: 'answer', backMs: dice.pick(`${subject} end`, [300, 4000, TIMEOUT_MS]) };
    if (kind <= 88) return { ...quick, lost: 'refused' };
    // Even the slowest pair, 9 and 20 seconds, adds up to 29 and stays below the timeout of 30, so
    // a slow answer still arrives.
    return {
      lost: null,
      thereMs: dice.between(`${subject} there`, 40, 9000),
      backMs: dice.between(`${subject} back`, 40, 20_000),
    };
  }

  function serve(config: InternalAxiosRequestConfig, lost: Luck['lost']): AxiosResponse {
    runDueJobs(service);
    const headers = { date: new Date(clock.trueNow()).toUTCString() };
    const reply = (status: number, data: object) => ({ status, statusText: '', data, headers, config });
    if (lost === 'refused') return reply(429, { success: false, message: 'Too many requests.' });
    try {
      return reply(200, { success: true, data: handle(config) });
    } catch (failure) {
      // Only a `Refusal` is the service's own no and becomes an answer with its status. Any other
      // error is thrown on, so that it can't pass for one.
      if (failure instanceof Refusal) return reply(failure.status, { success: false, message: failure.message });
      throw failure;
    }
  }

  function handle({ url = '', headers, data }: InternalAxiosRequestConfig): object {
    // The player's id serves as the token.
    const player = playerById(service, String(headers.get('Authorization')).replace('Bearer ', ''));
    const viewer = { playerId: player.user.id, origin: ORIGIN };
    // `/api/offers/7/join` gives the kind `offers`, the id `7` and the action `join`: the slice
    // drops the empty text before the first slash, and the leading comma skips `api`.
    const [, kind, id = '', action] = new URL(url).pathname.split('/').slice(1);
    if (kind === 'me') return { groups: myGroupRows(service, viewer) };
    if (kind === 'groups') return groupSnapshot(service, viewer, visibleGroup(service, id, viewer.playerId));
    // Whatever else the app asks for gets an empty success and changes nothing.
    if (action !== 'join') return {};
    const before = groupsOf(service, viewer.playerId).length;
    const group = joinTournament(service, player, offerById(id), v.parse(joinChoice, JSON.parse(String(data))));
    // Told as soon as the service has done the work, thus also for a join whose answer then gets
    // lost.
    onJoin(group, groupsOf(service, viewer.playerId).length > before);
    return { group_id: group.id };
  }

  return {
    group: (id: string) => service.world.tournaments.groups.get(id),
    /** From now on every request is answered at once. */
    calmDown: () => (isCalm = true),
    /** A friend hosts a private group and tells the player its code. */
    inviteTo(offerId: string, slug: string): Group {
      const [offer, [friend]] = [offerById(offerId), rivalsOf(service)];
      if (!friend) throw new Error('Nobody is there to invite the player.');
      topUpFor(service, friend, offer);
      return joinTournament(service, friend, offer, { create_mode: 'private', game_id: `game-${slug}` });
    },
    /** A friend joins where a second player is missing, and the player uses up one attempt. */
    play(playerId: string, group: Group): void {
      runDueJobs(service);
      const player = playerById(service, playerId);
      const [friend] = rivalsOf(service).filter((rival) => !memberOf(group, rival.user.id));
      if (group.status === 'FILLING' && friend && group.members.length < 2) {
        topUpFor(service, friend, group.offer);
        joinTournament(service, friend, group.offer, { invite_code: group.inviteCode });
      }
      // Looks at the status anew, since the friend's join above comes first and may have changed
      // it.
      if (group.status === 'FILLING') startGroup(service, group, player.user.id);
      const member = memberOf(group, player.user.id);
      if (group.status !== 'STARTED' || !member || member.attempts.length >= group.attemptsEach) return;
      finishAttempt(service, group, member, beginAttempt(service, group, member), { score: 400, checked: false });
    },
    /** Resolves as the phone's HTTP client would. */
    request(config: InternalAxiosRequestConfig): Promise<AxiosResponse> {
      const path = new URL(config.url ?? '').pathname;
      // Ids differ each time that an order is played.
      const subject = path.replace(/[0-9a-f]{24}/, 'id');
      const { lost, thereMs, backMs } = luckOf(subject);
      const told = `${config.method?.toUpperCase()} ${subject}`;
      note(`  ${told} leaves${lost ? `, ${lost === 'refused' ? 'to be refused' : `its ${lost} will be lost`}` : ''}`);
      // The service's work for this request still belongs to whoever sent it.
      const answered = AsyncResource.bind(() => serve(config, lost));
      return new Promise((resolve, reject) => {
        const fail = (code: string) => reject(new AxiosError(code, code, config));
        // Never cleared, because a promise settles only once: after an earlier answer this does
        // nothing. An answer lost after 300 ms there and 30 seconds back would fail later than
        // this, so the app sees a timeout instead of a network error.
        setTimeout(() => fail('ECONNABORTED'), TIMEOUT_MS);
        if (lost === 'request') return void setTimeout(() => fail('ERR_NETWORK'), backMs);
        setTimeout(() => {
          // The work is done on arrival, not on sending, so a slow request can be overtaken by one
          // that left after it.
          const answer = answered();
          setTimeout(() => {
            if (lost === 'answer') return fail('ERR_NETWORK');
            note(`  ${told} is answered: ${answer.data.message ?? 'yes'}`);
            if (answer.status < 300) return resolve(answer);
            // Carries the answer along, by which the app can tell a refusal from a line that
            // failed: those errors have no response.
            return reject(new AxiosError('refused', 'ERR_BAD_REQUEST', config, undefined, answer));
          }, backMs);
        }, thereMs);
      });
    },
  };
}

/**
 * Lets work run as if at a given time: inside `at`, `now` stands still there, while `present` goes
 * on with the true time.
 */
function serviceClock({ trueNow }: PhoneClock): Clock {
  let stoppedAt: number | null = null;
  return {
    now: () => stoppedAt ?? trueNow(),
    present: trueNow,
    set: () => {},
    at: (time, work) => {
      // Kept so that calls can nest: an `at` for 50 within one for 100 returns to 100 afterwards,
      // and the outer one to the true time.
      const before = stoppedAt;
      stoppedAt = time;
      try {
        return work();
      } finally {
        // Happens also when the work throws, or else the clock would stay stopped. It doesn't wait
        // for a promise, so only the synchronous part of the work sees the stopped time.
        stoppedAt = before;
      }
    },
  };
}
