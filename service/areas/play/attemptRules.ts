/*
 * Opens and closes attempts on a member's record. `beginAttempt` checks that the member may play
 * and appends the attempt; `finishAttempt` stores its result and compares the member's best score
 * before and after. Guarding against a second result is left to the caller.
 */
import { newId } from '../../core/ids';
import { Refusal } from '../../http/refusal';
import type { Service } from '../../service';
import { bestScore } from '../tournaments/groups';
import { tellRoom } from '../tournaments/notices';
import type { Group, Member } from '../tournaments/records';
import { ATTEMPT_SECONDS, LEAD_MS, PAUSE_ALLOWANCE_MS, type Attempt, type AttemptResult } from './attempts';

/** Uses up one of the member's attempts. */
export function beginAttempt(service: Service, group: Group, member: Member): Attempt {
  if (group.status === 'FILLING') throw new Refusal(409, 'This game has not started yet.');
  if (group.status !== 'STARTED') throw new Refusal(409, 'This game has ended.');
  if (member.fairPlayLabel) throw new Refusal(403, "This game can't be played again after a fair-play check.");
  // Attempts count from their start, so an abandoned one is used up too.
  if (member.attempts.length >= group.attemptsEach)
    throw new Refusal(409, 'You have played all your attempts in this game.');
  // The deadline is 308 seconds away, 300 of play and 8 of lead, or the group's own deadline if
  // that comes sooner.
  const attempt: Attempt = {
    id: newId(),
    number: member.attempts.length + 1,
    baseDeadline: Math.min(service.clock.now() + ATTEMPT_SECONDS * 1000 + LEAD_MS, group.deadline),
    pause: null,
    pauseLeftMs: PAUSE_ALLOWANCE_MS,
    state: null,
    stateVersion: 0,
    maxLevel: 0,
    result: null,
  };
  member.attempts.push(attempt);
  return attempt;
}

/** Records the attempt's final word, and tells the lobby when it raises the member's best score. */
export function finishAttempt(
  service: Service,
  group: Group,
  member: Member,
  attempt: Attempt,
  result: AttemptResult,
): AttemptResult {
  // Must be read before the result is stored, or a rise could not be seen.
  const before = bestScore(member);
  attempt.result = result;
  const best_score = bestScore(member);
  // An equal score is no rise and sends no message.
  if (best_score > before)
    tellRoom(service, group, 'group:leaderboard-updated', { user_id: member.playerId, best_score });
  return result;
}
