import * as v from 'valibot';

import type { ApiResponse } from '@/core/api/apiTypes';
import { callApi } from '@/core/api/callApi';
import { noteNews } from '@/core/api/news';
import { filledRecord, finiteNumber, isoTime, lenient, orNull } from '@/core/api/schemas';
import { timeOf } from '@/core/time/durations';
import { type CurrentAttempt, currentAttempt, groupMembership } from '@/tournaments/groupTypes';

import type { GameSnapshot } from './gameSnapshot';
import type { ClientPerf } from './perfSampler';
import type { ReplayLog } from './replayLog';

export type AttemptStartData = {
  readonly attempt_id: string;
  readonly attempt_number: number;
  readonly deadline_at: string;
  readonly attempt_duration_seconds: number;
  /** The board's seed. Any value that is not a number means that the service sent none. */
  readonly board_seed?: unknown;
  readonly resumed: boolean;
  readonly game_state?: GameSnapshot | null;
  readonly game_state_version?: number;
};

/** The number of a player's newest attempt, and until when it is played, see `playedUntil`. */
export type NewestAttempt = { readonly number: number; readonly untilMs: number };

export type SubmitReply = { readonly score: number; readonly best_score: number };
export type StateReply = { readonly game_state_version: number };
export type ResumeReply = { readonly deadline_at: string };

/** `deadline_at` already includes the whole hold while the clock is paused. */
export type PauseReply = ResumeReply & {
  readonly paused: boolean;
  readonly reason?: string;
  readonly hold_ms?: number;
};

export type SubmitExtras = {
  readonly endReason?: string | undefined;
  readonly clientPerf?: ClientPerf | undefined;
  readonly replay?: ReplayLog | null | undefined;
};

/** A start reply without an attempt id or a deadline is a failed start: such a run could not be saved or timed. */
const started = v.object({
  attempt_id: v.pipe(v.string(), v.nonEmpty()),
  deadline_at: isoTime,
  attempt_number: v.fallback(finiteNumber, 1),
  attempt_duration_seconds: v.fallback(finiteNumber, 0),
  board_seed: v.optional(v.unknown()),
  resumed: v.fallback(v.boolean(), false),
  game_state: lenient(filledRecord<GameSnapshot>()),
  game_state_version: lenient(finiteNumber),
});
/** Replies to pause and resume must carry the new deadline. */
const clockReply = v.object({
  deadline_at: isoTime,
  paused: v.fallback(v.boolean(), false),
  reason: lenient(v.string()),
  hold_ms: lenient(finiteNumber),
});
const submitted = v.object({ score: lenient(finiteNumber), best_score: lenient(finiteNumber) });

/** The REST calls of a tournament attempt; practice makes none. */
export const AttemptApi = {
  startAttempt: (groupId: string, token: string, engine?: number): Promise<ApiResponse<AttemptStartData>> =>
    callApi('POST', ['/v1/groups', groupId, 'attempts', 'start'], {
      token,
      body: typeof engine === 'number' ? { engine } : {},
      schema: started,
      fallback: "Couldn't start your attempt. Please try again.",
    }),

  async submitScore(
    groupId: string,
    attemptId: string,
    score: number,
    token: string,
    maxLevel?: number,
    { endReason, clientPerf, replay }: SubmitExtras = {},
  ): Promise<ApiResponse<SubmitReply>> {
    const answer = await callApi('POST', attemptPath(groupId, attemptId, 'submit'), {
      token,
      body: {
        score,
        ...(typeof maxLevel === 'number' && maxLevel > 0 && { max_level: maxLevel }),
        ...(endReason && { end_reason: endReason }),
        ...(clientPerf && { client_perf: clientPerf }),
        ...(replay && { replay }),
      },
      schema: submitted,
      fallback: "Couldn't submit your score. Please try again.",
    });
    // The service accepted the score, so a malformed reply falls back to the score that was sent.
    const counted = answer.data.score ?? score;
    return { ...answer, data: { score: counted, best_score: answer.data.best_score ?? counted } };
  },

  saveGameState: (
    groupId: string,
    attemptId: string,
    gameState: GameSnapshot,
    token: string,
    expectedVersion: number | null,
    score?: number,
  ): Promise<ApiResponse<StateReply>> =>
    callApi('PATCH', attemptPath(groupId, attemptId, 'state'), {
      token,
      body: {
        game_state: gameState,
        expected_version: expectedVersion ?? 0,
        ...(typeof score === 'number' && { score }),
      },
      schema: v.object({ game_state_version: finiteNumber }),
      fallback: "Couldn't save your progress.",
    }),

  async newestAttempt(groupId: string, token: string): Promise<NewestAttempt> {
    // Otherwise it would share the answer to a request that the lobby has sent before.
    noteNews();
    // Built here, because the app's start needs this module, but not the records of a group.
    const schema = v.object({ your_membership: groupMembership, your_attempt: orNull(currentAttempt) });
    const { data } = await callApi('GET', ['/v1/groups', groupId], { token, schema, fallback: '' });
    const { your_membership: member, your_attempt: attempt } = data;
    return { number: member.attempts_used, untilMs: playedUntil(member.status, attempt) };
  },

  pauseAttempt: (groupId: string, attemptId: string, token: string): Promise<PauseReply> =>
    clockCall(attemptPath(groupId, attemptId, 'pause'), token),

  resumeAttempt: (groupId: string, attemptId: string, token: string): Promise<ResumeReply> =>
    clockCall(attemptPath(groupId, attemptId, 'resume'), token),
};

/**
 * Until when a member's newest attempt is played: 0 once it is over, and Infinity when the service doesn't say. Without a
 * record of the attempt, the member's status tells whether one is open.
 */
export function playedUntil(status: string | null | undefined, attempt: CurrentAttempt | null | undefined): number {
  const isPlayed = attempt ? attempt.play_state === 'in_play' : status?.toUpperCase() === 'PLAYING';
  return isPlayed ? (timeOf(attempt?.deadline_at) ?? Infinity) : 0;
}

function attemptPath(groupId: string, attemptId: string, action: string) {
  return ['/v1/groups', groupId, 'attempts', attemptId, action] as const;
}

async function clockCall(path: ReturnType<typeof attemptPath>, token: string): Promise<PauseReply> {
  return (await callApi('POST', path, { token, schema: clockReply, fallback: "Couldn't pause the clock." })).data;
}
