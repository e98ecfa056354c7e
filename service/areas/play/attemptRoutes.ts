/*
 * Carries an attempt over HTTP: start or resume, save state, pause, resume from a pause, submit.
 * Starting looks the player up in the group, while the other routes go through `ownAttempt`, which
 * finds the attempt and checks whose it is. The handlers change the attempt object in place, and
 * times come from `service.clock`. A submitted score passes through `checkScore` to
 * `finishAttempt`, and the stored result then answers later submits.
 */
import type { FastifyInstance, FastifyRequest } from 'fastify';
import * as v from 'valibot';

import type {
  AttemptStartData,
  PauseReply,
  ResumeReply,
  StateReply,
  SubmitReply,
} from '../../../src/play/attempt/AttemptApi';
import { isoTime } from '../../core/clock';
import { bodyOf, paramOf } from '../../http/input';
import { Refusal } from '../../http/refusal';
import { signedIn } from '../../http/sessions';
import type { Service } from '../../service';
import { bestScore, isLive, memberOf, visibleGroup } from '../tournaments/groups';
import { beginAttempt, finishAttempt } from './attemptRules';
import { ATTEMPT_SECONDS, deadlineOf, endPause, isRunning, type Attempt } from './attempts';
import { checkScore } from './scoreCheck';

const PATH = '/v1/groups/:groupId/attempts';

/**
 * A whole number from 0 up to the largest safe integer, which rules out fractions, NaN and
 * infinity.
 */
const count = v.pipe(v.number(), v.safeInteger(), v.minValue(0));
/**
 * The loose object keeps unknown keys, so a game's state is stored as it was sent, whatever its
 * shape.
 */
const savedState = v.object({ game_state: v.looseObject({}), expected_version: count });
const submission = v.object({ score: count, max_level: v.optional(count, 0), replay: v.optional(v.unknown()) });

/** An attempt from its start to its score. */
export function attemptRoutes(api: FastifyInstance, service: Service): void {
  api.post(`${PATH}/start`, async (request) => {
    const playerId = signedIn(service, request).user.id;
    const group = visibleGroup(service, paramOf(request, 'groupId'), playerId);
    const member = memberOf(group, playerId);
    if (!member) throw new Refusal(403, 'Join this game first.');
    const now = service.clock.now();
    // A paused attempt still counts as running, since its deadline includes the hold. One whose
    // deadline has passed without a score does not, so the player gets a new attempt.
    const running = member.attempts.find((attempt) => isRunning(attempt, now));
    // Coming back ends the pause, and only the time spent away is charged.
    if (running) endPause(running, now);
    // `beginAttempt` is called only when nothing is running, so resuming doesn't use up an attempt
    // or meet its refusals.
    return startAnswer(running ?? beginAttempt(service, group, member), group.boardSeed, running !== undefined);
  });

  api.patch(`${PATH}/:attemptId/state`, async (request): Promise<StateReply> => {
    const { attempt } = ownAttempt(service, request);
    const { game_state, expected_version } = bodyOf(request, savedState);
    // Both refusals carry the stored version, so the app learns which one to go on from.
    const current = { extra: { game_state_version: attempt.stateVersion } };
    if (attempt.result) throw new Refusal(409, 'This attempt is over.', current);
    // Keeps a delayed save from overwriting a newer one. If two saves both expect version 0, the
    // first makes it 1 and the second gets the 409.
    if (expected_version !== attempt.stateVersion) throw new Refusal(409, 'A newer state is saved already.', current);
    attempt.state = game_state;
    attempt.stateVersion += 1;
    return { game_state_version: attempt.stateVersion };
  });

  api.post(`${PATH}/:attemptId/pause`, async (request): Promise<PauseReply> => {
    const { group, attempt } = ownAttempt(service, request);
    const now = service.clock.now();
    // A pause that was asked for again goes on: its first answer was lost.
    if (attempt.pause && now >= attempt.pause.openedAt + attempt.pause.holdMs) endPause(attempt, now);
    // A pause that has just run out leaves no allowance. With 60,000 ms held and a new request
    // after 70,000 ms, `endPause` charges 60,000 and the answer is `no_pause_left`.
    if (!attempt.pause) {
      // The whole remaining allowance must fit before the group's deadline, not just the time that
      // will be used. With 60 seconds left to pause and 30 between the two deadlines, the pause is
      // refused.
      const refusal =
        !isRunning(attempt, now) || attempt.pauseLeftMs <= 0
          ? 'no_pause_left'
          : attempt.baseDeadline + attempt.pauseLeftMs > group.deadline
            ? 'competition_closing'
            : '';
      if (refusal) return { paused: false, reason: refusal, deadline_at: deadlineText(attempt) };
      // The hold takes in all that is left. `endPause` later gives back what was not used.
      attempt.pause = { openedAt: now, holdMs: attempt.pauseLeftMs };
    }
    // The deadline here already includes the hold, so the app must not add `hold_ms` to it.
    return { paused: true, hold_ms: attempt.pause.holdMs, deadline_at: deadlineText(attempt) };
  });

  api.post(`${PATH}/:attemptId/resume`, async (request): Promise<ResumeReply> => {
    const { attempt } = ownAttempt(service, request);
    // Does nothing when no pause is open, so a repeated resume gets the same deadline.
    endPause(attempt, service.clock.now());
    return { deadline_at: deadlineText(attempt) };
  });

  api.post(`${PATH}/:attemptId/submit`, async (request): Promise<SubmitReply> => {
    const { group, member, attempt } = ownAttempt(service, request);
    const { score, max_level, replay } = bodyOf(request, submission);
    // Once there is a result, the body must still be valid but its score and log are ignored.
    let { result } = attempt;
    if (!result) {
      // A score may come after the deadline, from a phone that was offline, but not once the prizes are paid.
      if (!isLive(group)) throw new Refusal(409, 'This attempt was abandoned: the game is settled.');
      const check = checkScore(
        { slug: group.game.slug, seed: group.boardSeed, seconds: ATTEMPT_SECONDS },
        score,
        replay,
      );
      // An object from the check is a refusal and is stored as it is. Otherwise the score counts,
      // and `checked` is true only when the log bore it out.
      result = finishAttempt(
        service,
        group,
        member,
        attempt,
        typeof check === 'object' ? check : { score, checked: check === 'fits' },
      );
      if ('score' in result) attempt.maxLevel = max_level;
    }
    // The refusal was stored before this throw, so sending the score again can't change it.
    if ('refusal' in result) throw new Refusal(422, result.refusal);
    return { ...result, best_score: bestScore(member) };
  });
}

/**
 * Looks through all the members of the group, so another player's attempt is found and gets a 403,
 * while an unknown id gets a 404.
 */
function ownAttempt(service: Service, request: FastifyRequest) {
  const playerId = signedIn(service, request).user.id;
  const group = service.world.tournaments.groups.get(paramOf(request, 'groupId'));
  const isAsked = (attempt: Attempt) => attempt.id === paramOf(request, 'attemptId');
  const member = group?.members.find((one) => one.attempts.some(isAsked));
  const attempt = member?.attempts.find(isAsked);
  if (!group || !member || !attempt) throw new Refusal(404, 'This attempt was not found.');
  if (member.playerId !== playerId) throw new Refusal(403, 'This attempt does not belong to you.');
  return { group, member, attempt };
}

/**
 * For a fresh attempt the state is null and the version 0, which is the version that its first
 * save must expect.
 */
function startAnswer(attempt: Attempt, boardSeed: number, resumed: boolean): AttemptStartData {
  return {
    attempt_id: attempt.id,
    attempt_number: attempt.number,
    deadline_at: deadlineText(attempt),
    attempt_duration_seconds: ATTEMPT_SECONDS,
    board_seed: boardSeed,
    resumed,
    game_state: attempt.state,
    game_state_version: attempt.stateVersion,
  };
}

function deadlineText(attempt: Attempt): string {
  return isoTime(deadlineOf(attempt));
}
