import { useRef, useState } from 'react';

import { onPhoneClock } from '@/core/api/serviceTime';
import { useClock } from '@/core/device/clock';
import { useSocket } from '@/core/socket/useSocket';
import { isString } from '@/core/text/textUtils';
import { useLoad } from '@/kit/data/useLoad';
import { useWhileFocused } from '@/kit/data/useWhileFocused';
import { kickScoreSync } from '@/play/attempt/scoreSync';
import type { GroupSnapshot } from '@/tournaments/groupTypes';
import { lobbyAttemptCta } from '@/tournaments/launch/lobbyAttemptCta';
import { fetchGroupSnapshot } from '@/tournaments/tournamentsApi';
import { useGroupSocket } from '@/tournaments/useGroupSocket';

import { createThrottle } from './createThrottle';
import { type LiveScore, raisesScore, withLiveScores } from './liveScores';

const TIMING = { throttleMs: 3000, pollConnectedMs: 15_000, pollOfflineMs: 8000, savingWatchMs: 4000 } as const;

/** One group, kept up to date by its room's events and by polling, for as long as the screen has focus. */
export function useLiveGroup(groupId: string) {
  const { status: socketStatus } = useSocket();
  const [throttle] = useState(() => createThrottle(TIMING.throttleMs));
  // Live scores lie on top of the loaded snapshot, so that an answer which set out before one can't undo it.
  const [scores, setScores] = useState<readonly LiveScore[]>([]);
  const turns = useRef(0);

  const load = useLoad(
    async (token) => {
      const knowsUpToTurn = turns.current;
      const { data } = await fetchGroupSnapshot(groupId, token);
      return { data: { snapshot: data, deadlines: deadlinesOf(data), knowsUpToTurn } };
    },
    [groupId],
    { enabled: groupId !== '', fallback: "Couldn't load this group." },
  );
  const { data: loaded, reload } = load;
  const newScores = scores.filter(({ turn }) => turn > (loaded?.knowsUpToTurn ?? 0));
  const snapshot = loaded && withLiveScores(loaded.snapshot, newScores);

  useWhileFocused(
    (isReturn) => {
      const close = throttle.open(reload);
      if (isReturn) throttle.loadNow();
      return close;
    },
    [reload],
  );

  useGroupSocket(groupId, {
    onStateChanged: throttle.request,
    onMemberJoined: throttle.request,
    onMemberLeft: throttle.request,
    onSettled: throttle.request,
    onRejoin: throttle.request,
    onLeaderboardUpdated: ({ user_id: userId, best_score: score }) => {
      if (!isString(userId) || typeof score !== 'number' || !Number.isFinite(score)) return;
      if (!throttle.isOpen() || !snapshot || !raisesScore(snapshot, userId, score)) return;
      turns.current += 1;
      const latest = { turn: turns.current, userId, score };
      setScores((held) => [...held.filter(({ turn }) => turn > (loaded?.knowsUpToTurn ?? 0)), latest]);
    },
  });

  const status = snapshot?.group.status;
  const isLive = status === 'FILLING' || status === 'STARTED' || status === 'ENDED';
  const pollMs = socketStatus === 'connected' ? TIMING.pollConnectedMs : TIMING.pollOfflineMs;
  useWhileFocused(() => (isLive ? every(pollMs, throttle.request) : undefined), [isLive, pollMs, groupId]);

  const attempt = snapshot?.your_attempt && { ...snapshot.your_attempt, deadline_at: loaded?.deadlines.attempt };
  const attemptPrompt = useClock((ms) => lobbyAttemptCta(snapshot?.your_membership?.status, attempt, ms));
  const isSaving = attemptPrompt === 'saving';
  useWhileFocused(() => {
    if (!isSaving) return undefined;
    kickScoreSync();
    return every(TIMING.savingWatchMs, throttle.request);
  }, [isSaving]);

  return { load, snapshot, deadlines: loaded?.deadlines, attemptPrompt };
}

/** The service's times by this phone's clock. The snapshot keeps them as sent, because the game room converts too. */
function deadlinesOf({ group, your_attempt }: GroupSnapshot) {
  const local = (time: string | null | undefined) => (time ? onPhoneClock(time) : null);
  return {
    fill: local(group.fill_deadline_at),
    play: local(group.competition_ends_at),
    attempt: local(your_attempt?.deadline_at),
  };
}

function every(ms: number, run: () => void): () => void {
  const timer = setInterval(run, ms);
  return () => clearInterval(timer);
}
