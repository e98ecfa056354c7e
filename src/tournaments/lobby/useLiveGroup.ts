import { useRef, useState } from 'react';

import { useClock } from '@/core/device/clock';
import { useSocket } from '@/core/socket/useSocket';
import { isString } from '@/core/text/textUtils';
import { useLoad } from '@/kit/data/useLoad';
import { useWhileFocused } from '@/kit/data/useWhileFocused';
import { gameSync } from '@/play/attempt/gameSync';
import { kickScoreSync } from '@/play/attempt/scoreSync';
import { type AttemptPrompt, lobbyAttemptCta } from '@/tournaments/launch/lobbyAttemptCta';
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
  const [enteredAt, setEnteredAt] = useState(0);

  const load = useLoad(
    async (token) => {
      const knowsUpToTurn = turns.current;
      const { data } = await fetchGroupSnapshot(groupId, token);
      return { data: { snapshot: data, knowsUpToTurn } };
    },
    [groupId],
    { enabled: groupId !== '', fallback: "Couldn't load this group." },
  );
  const { data: loaded, reload } = load;
  const newScores = scores.filter(({ turn }) => turn > (loaded?.knowsUpToTurn ?? 0));
  const snapshot = loaded && withLiveScores(loaded.snapshot, newScores);
  const isOld = enteredAt > (loaded?.knowsUpToTurn ?? 0);

  useWhileFocused(
    (isReturn) => {
      const close = throttle.open(reload);
      if (isReturn) throttle.loadNow();
      // A game that was left with its help open is only now telling the service that the clock goes on.
      if (isReturn && isOld) throttle.request();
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

  const attemptPrompt = useAttemptPrompt((ms) => lobbyAttemptCta(groupId, snapshot, isOld, ms));
  // What was asked for before the game still offers the attempt that has ended in it.
  const isOutdated = useClock(() => isOld && gameSync.getMirrorSync(groupId) === null);
  const isSaving = attemptPrompt === 'saving' || isOutdated;
  const hasLoaded = snapshot !== undefined;
  useWhileFocused(() => {
    if (!isSaving) return undefined;
    kickScoreSync();
    return every(TIMING.savingWatchMs, () => {
      kickScoreSync();
      // A lobby that can't load has its own way of asking again. The score must not wait for that.
      if (hasLoaded) throttle.request();
    });
  }, [isSaving, hasLoaded]);

  function noteEntered(): void {
    turns.current += 1;
    setEnteredAt(turns.current);
  }

  return { load, snapshot, attemptPrompt, isOutdated, noteEntered };
}

/** The clock compares values, so it gives the attempt's number and its end one by one. */
function useAttemptPrompt(read: (ms: number) => AttemptPrompt): AttemptPrompt {
  const prompt = useClock((ms) => {
    const latest = read(ms);
    return typeof latest === 'object' ? (latest?.number ?? null) : latest;
  });
  const untilMs = useClock((ms) => {
    const latest = read(ms);
    return typeof latest === 'object' ? (latest?.untilMs ?? 0) : 0;
  });
  return typeof prompt === 'number' ? { number: prompt, untilMs } : prompt;
}

function every(ms: number, run: () => void): () => void {
  const timer = setInterval(run, ms);
  return () => clearInterval(timer);
}
