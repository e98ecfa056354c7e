/*
 * Lets a player ask for the account to be closed, withdraw that within 30 days, and otherwise has
 * it erased. A request passes the proofs and the blockers, then stores a closure and schedules its
 * end. The stored closure and the user's deletion status change together, and each route answers
 * with the state worked out anew from both.
 */
import type { FastifyInstance } from 'fastify';
import * as v from 'valibot';

import {
  type AccountDeletionState,
  type DeletionBlocker,
  REASON_MAX,
} from '../../../src/account/closure/deletionTypes';
import { DAY_MS } from '../../../src/core/time/durations';
import { lagosDateKey } from '../../../src/core/time/lagosTime';
import { isoTime } from '../../core/clock';
import { rowsOf } from '../../core/ledger';
import { schedule } from '../../core/timeline';
import { bodyOf, textOrEmpty } from '../../http/input';
import { Refusal } from '../../http/refusal';
import { signedIn } from '../../http/sessions';
import type { Player } from '../../seed/players';
import type { Service } from '../../service';
import { provePassword, provePin } from '../security/proofs';
import { groupsOf, isLive } from '../tournaments/groups';
import { isOpen } from '../wallet/history/rowDetails';
import { anonymise } from './anonymise';

const GRACE_DAYS = 30;
const PATH = '/v1/me/deletion';

const closureRequest = v.object({
  password: textOrEmpty,
  pin: textOrEmpty,
  reason: v.pipe(textOrEmpty, v.maxLength(REASON_MAX)),
});

export function closureRoutes(api: FastifyInstance, service: Service): void {
  api.get(PATH, async (request) => stateOf(service, signedIn(service, request)));

  api.post(PATH, async (request) => {
    const player = signedIn(service, request);
    const { password, pin, reason } = bodyOf(request, closureRequest);
    // The state says which proofs this player has to give: an account without a password or a PIN
    // is not asked for it.
    const { requires_password, requires_pin, blockers } = stateOf(service, player);
    if (requires_password) provePassword(service, player, password, 'password');
    if (requires_pin) provePin(service, player, pin);
    // Comes after the proofs, so someone who fails them gets that error and not the list of
    // blockers. The blockers go along in the errors, for the app to link to each.
    if (blockers?.length) {
      const message = "Your account can't be closed yet.";
      throw new Refusal(409, message, { extra: { errors: { message, blockers } } });
    }
    // Asking again, as after a lost answer, keeps the first date.
    if (!player.user.deletion_status) scheduleClosure(service, player, reason);
    // Worked out again, because the state read above still has the status from before the request.
    return stateOf(service, player);
  });

  api.delete(PATH, async (request) => {
    const player = signedIn(service, request);
    // The status is cleared only if a closure was really waiting. With none, the call changes
    // nothing and still returns the state.
    if (service.world.account.closures.delete(player.user.id)) player.user.deletion_status = '';
    return stateOf(service, player);
  });
}

function scheduleClosure(service: Service, player: Player, reason: string): void {
  const { closures } = service.world.account;
  const { user } = player;
  const closure = { closesAt: service.clock.now() + GRACE_DAYS * DAY_MS, reason };
  closures.set(user.id, closure);
  user.deletion_status = 'PENDING';
  service.mail(
    user.email,
    `Your account will be closed on ${lagosDateKey(closure.closesAt)}. Sign in before then to keep it.`,
  );
  schedule(service, closure.closesAt, () => {
    // A scheduled end is not cancelled on withdrawal, so it checks that its own closure object is
    // still the stored one. Asked on day 0, withdrawn and asked again on day 1: the run on day 30
    // finds the newer object and stops, and the one on day 31 erases the account.
    if (closures.get(user.id) !== closure) return;
    closures.delete(user.id);
    anonymise(service, player);
  });
}

/**
 * Days are rounded up, so with half a day to go it still says 1. Without a waiting closure both
 * the date and the days are null.
 */
function stateOf(service: Service, player: Player): AccountDeletionState {
  const { user } = player;
  const closure = service.world.account.closures.get(user.id);
  const blockers = blockersOf(service, user.id);
  return {
    status: user.deletion_status ?? '',
    eligible: blockers.length === 0,
    blockers,
    requires_password: user.has_password,
    requires_pin: user.pin_set === 'Yes',
    grace_days: GRACE_DAYS,
    scheduled_for: closure ? isoTime(closure.closesAt) : null,
    days_remaining: closure ? Math.ceil((closure.closesAt - service.clock.now()) / DAY_MS) : null,
  };
}

/** A balance blocks nothing: it can be withdrawn until the account closes. */
function blockersOf(service: Service, playerId: string): DeletionBlocker[] {
  // One running game and one open withdrawal are enough to block, so only the first of each is
  // reported. What is not found becomes undefined and is filtered out at the end.
  const game = groupsOf(service, playerId).find(isLive);
  const withdrawal = rowsOf(service, playerId).find((row) => row.type === 'WITHDRAWAL' && isOpen(row));
  return [
    game && {
      code: 'running_game',
      message: `You are in a game of ${game.game.name} that has not finished yet.`,
      deep_link: `/user/tournaments/group/${game.id}`,
    },
    withdrawal && {
      code: 'open_withdrawal',
      message: 'A withdrawal of yours is still on its way.',
      deep_link: `/user/wallet/transactions/${withdrawal.id}`,
    },
  ].filter((blocker) => blocker !== undefined);
}
