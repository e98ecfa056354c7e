import type { ApiEnvelope, ApiResponse } from '@/core/api/apiTypes';
import { AppClientApi } from '@/core/api/AppClientApi';
import { onPhoneClock } from '@/core/api/serviceTime';
import { takeData } from '@/core/api/takeData';
import { isString } from '@/core/text/textUtils';

import type { GameSnapshot } from './gameSnapshot';
import type { ClientPerf } from './perfSampler';
import type { ReplayLog } from './replayLog';

export type AttemptStartData = {
  readonly attempt_id: string;
  readonly attempt_number: number;
  readonly deadline_at: string;
  readonly attempt_duration_seconds: number;
  /** Anything but a number: the service gives no seed. */
  readonly board_seed?: unknown;
  readonly resumed: boolean;
  readonly game_state?: GameSnapshot | null;
  readonly game_state_version?: number;
};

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

/** The calls of one tournament attempt. Practice rounds never make them. Deadlines come back by this phone's clock. */
export const AttemptApi = {
  async startAttempt(groupId: string, token: string, engine?: number): Promise<ApiResponse<AttemptStartData>> {
    const request = attempts(groupId, 'start', token, typeof engine === 'number' ? { engine } : {});
    const failure = { message: "Couldn't start your attempt. Please try again." };
    const answer = await opened(await request.post<AttemptStartData>(), failure.message);
    // Without these there is nothing to save to and no end: better no game than one that can't count.
    const { attempt_id, deadline_at } = answer.data;
    if (!attempt_id || Number.isNaN(Date.parse(deadline_at))) return Promise.reject(failure);
    return { ...answer, data: { ...answer.data, deadline_at: onPhoneClock(deadline_at) } };
  },

  async submitScore(
    groupId: string,
    attemptId: string,
    score: number,
    token: string,
    maxLevel?: number,
    { endReason, clientPerf, replay }: SubmitExtras = {},
  ): Promise<ApiResponse<SubmitReply>> {
    const request = attempts(groupId, `${encodeURIComponent(attemptId)}/submit`, token, {
      score,
      ...(typeof maxLevel === 'number' && maxLevel > 0 && { max_level: maxLevel }),
      ...(endReason && { end_reason: endReason }),
      ...(clientPerf && { client_perf: clientPerf }),
      ...(replay && { replay }),
    });
    return opened(await request.post<SubmitReply>(), "Couldn't submit your score. Please try again.");
  },

  async saveGameState(
    groupId: string,
    attemptId: string,
    gameState: GameSnapshot,
    token: string,
    expectedVersion: number,
    score?: number,
  ): Promise<ApiResponse<StateReply>> {
    const request = attempts(groupId, `${encodeURIComponent(attemptId)}/state`, token, {
      game_state: gameState,
      expected_version: expectedVersion,
      ...(typeof score === 'number' && { score }),
    });
    return opened(await request.patch<StateReply>(), "Couldn't save your progress.");
  },

  pauseAttempt: (groupId: string, attemptId: string, token: string) =>
    clockCall<PauseReply>(groupId, `${encodeURIComponent(attemptId)}/pause`, token),

  resumeAttempt: (groupId: string, attemptId: string, token: string) =>
    clockCall<ResumeReply>(groupId, `${encodeURIComponent(attemptId)}/resume`, token),
};

function attempts(groupId: string, path: string, token: string, body: object) {
  return AppClientApi.setUrl(`/v1/groups/${encodeURIComponent(groupId)}/attempts/${path}`)
    .setHeader({ Authorization: `Bearer ${token}` })
    .setPostData(body);
}

async function opened<T>(answer: ApiResponse<ApiEnvelope<T>>, fallback: string): Promise<ApiResponse<T>> {
  const { message, errors } = answer.data;
  const detail = errors?.message;
  return takeData(answer, { message: message || (isString(detail) && detail) || fallback });
}

/** Pause and resume are of use only with the deadline they lead to. */
async function clockCall<T extends ResumeReply>(groupId: string, path: string, token: string): Promise<T> {
  const answer = await attempts(groupId, path, token, {}).post<T>();
  const failure = { message: answer.data.message || "Couldn't pause the clock." };
  const { data } = await takeData(answer, failure);
  return data.deadline_at ? { ...data, deadline_at: onPhoneClock(data.deadline_at) } : Promise.reject(failure);
}
