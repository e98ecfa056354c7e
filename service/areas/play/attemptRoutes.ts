import { randomUUID } from 'node:crypto';

import type { FastifyInstance, FastifyRequest } from 'fastify';

import { fieldsOf, wholeNumber } from '../../http/fields';
import { fieldRefusal, Refusal } from '../../http/refusal';
import { signedIn } from '../../http/sessions';
import type { Service } from '../../service';
import { bestScore, groupById } from '../tournaments/groups';
import { ATTEMPT_SECONDS, TOURNAMENT } from '../tournaments/seedGroups';
import { attemptsIn, deadlineOf, endPause, isRunning, type Attempt } from './attempts';
import { checkScore } from './scoreCheck';

/** Loading, the count and the reveal come before play. Coming back costs a second count, so leaving gains nothing. */
const LEAD_MS = 8_000;
const PAUSE_ALLOWANCE_MS = 60_000;

type AttemptRoute = { Params: { groupId: string; attemptId: string } };
const PATH = '/v1/groups/:groupId/attempts';

/** An attempt from its start to its score. */
export function attemptRoutes(api: FastifyInstance, service: Service): void {
  api.post<AttemptRoute>(`${PATH}/start`, async (request) => {
    const player = signedIn(service, request);
    const group = groupById(service, request.params.groupId);
    const now = service.clock.now();
    if (!group.memberIds.includes(player.user.id)) throw new Refusal(403, 'Join this game first.');
    const earlier = attemptsIn(service, group.id, player.user.id);
    const running = earlier.find((attempt) => isRunning(attempt, now));
    if (running) {
      endPause(running, now);
      return startAnswer(running, group.boardSeed, true);
    }
    if (now >= group.endsAt) throw new Refusal(409, 'This game has ended.');
    if (earlier.length >= TOURNAMENT.attempts_per_user)
      throw new Refusal(409, 'You have played all your attempts in this game.');
    const attempt: Attempt = {
      id: randomUUID(),
      number: earlier.length + 1,
      groupId: group.id,
      playerId: player.user.id,
      baseDeadline: Math.min(now + ATTEMPT_SECONDS * 1000 + LEAD_MS, group.endsAt),
      pause: null,
      pauseLeftMs: PAUSE_ALLOWANCE_MS,
      state: null,
      stateVersion: 0,
      result: null,
    };
    service.world.attempts.set(attempt.id, attempt);
    return startAnswer(attempt, group.boardSeed, false);
  });

  api.patch<AttemptRoute>(`${PATH}/:attemptId/state`, async (request) => {
    const attempt = ownAttempt(service, request);
    const fields = fieldsOf(request.body);
    const current = { extra: { game_state_version: attempt.stateVersion } };
    if (attempt.result) throw new Refusal(409, 'This attempt is over.', current);
    if (wholeNumber(fields, 'expected_version') !== attempt.stateVersion)
      throw new Refusal(409, 'A newer state is saved already.', current);
    attempt.state = fieldsOf(fields.game_state);
    attempt.stateVersion += 1;
    return { game_state_version: attempt.stateVersion };
  });

  api.post<AttemptRoute>(`${PATH}/:attemptId/pause`, async (request) => {
    const attempt = ownAttempt(service, request);
    const { endsAt } = groupById(service, attempt.groupId);
    const now = service.clock.now();
    // A pause that was asked for again goes on: its first answer was lost.
    if (attempt.pause && now >= attempt.pause.openedAt + attempt.pause.holdMs) endPause(attempt, now);
    if (!attempt.pause) {
      const refusal =
        !isRunning(attempt, now) || attempt.pauseLeftMs <= 0
          ? 'no_pause_left'
          : attempt.baseDeadline + attempt.pauseLeftMs > endsAt
            ? 'competition_closing'
            : '';
      if (refusal) return { paused: false, reason: refusal, deadline_at: deadlineText(attempt) };
      attempt.pause = { openedAt: now, holdMs: attempt.pauseLeftMs };
    }
    return { paused: true, hold_ms: attempt.pause.holdMs, deadline_at: deadlineText(attempt) };
  });

  api.post<AttemptRoute>(`${PATH}/:attemptId/resume`, async (request) => {
    const attempt = ownAttempt(service, request);
    endPause(attempt, service.clock.now());
    return { deadline_at: deadlineText(attempt) };
  });

  api.post<AttemptRoute>(`${PATH}/:attemptId/submit`, async (request) => {
    const attempt = ownAttempt(service, request);
    const group = groupById(service, attempt.groupId);
    const fields = fieldsOf(request.body);
    const score = wholeNumber(fields, 'score');
    if (score < 0) throw fieldRefusal('score', 'score must not be negative.');
    if (!attempt.result) {
      // A score may come after the deadline, from a phone that was offline, but not once the prizes are paid.
      if (group.winners) throw new Refusal(409, 'This attempt was abandoned: the game is settled.');
      const check = checkScore(
        { slug: group.game.slug, seed: group.boardSeed, seconds: ATTEMPT_SECONDS },
        score,
        fields.replay,
      );
      attempt.result = typeof check === 'object' ? check : { score, checked: check === 'fits' };
    }
    if ('refusal' in attempt.result) throw new Refusal(422, attempt.result.refusal);
    return { ...attempt.result, best_score: bestScore(service, group, attempt.playerId) };
  });
}

function ownAttempt(service: Service, request: FastifyRequest<AttemptRoute>): Attempt {
  const player = signedIn(service, request);
  const { groupId, attemptId } = request.params;
  const attempt = service.world.attempts.get(attemptId);
  if (!attempt || attempt.groupId !== groupId) throw new Refusal(404, 'This attempt was not found.');
  if (attempt.playerId !== player.user.id) throw new Refusal(403, 'This attempt does not belong to you.');
  return attempt;
}

function startAnswer(attempt: Attempt, boardSeed: number, resumed: boolean) {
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
  return new Date(deadlineOf(attempt)).toISOString();
}
