import { useEffect, useRef, useState } from 'react';

const TYPING_MS = { betweenSignals: 2500, stopsAfter: 4000, listedFor: 6000 } as const;

type Timer = ReturnType<typeof setTimeout>;

/** Who else is typing, in the order they began. A typist whose stop signal is lost expires. */
export function useTypingTracker(myUserId: string) {
  const [typingUserIds, setTypingUserIds] = useState<readonly string[]>([]);
  const [expiries] = useState(() => new Map<string, Timer>());
  useEffect(() => () => expiries.forEach((timer) => clearTimeout(timer)), [expiries]);

  function noteTyping(userId: string, isTyping: boolean): void {
    if (!userId || userId === myUserId) return;
    const unlist = () => setTypingUserIds((ids) => (ids.includes(userId) ? ids.filter((id) => id !== userId) : ids));
    clearTimeout(expiries.get(userId));
    if (!isTyping) return unlist();
    setTypingUserIds((ids) => (ids.includes(userId) ? ids : [...ids, userId]));
    expiries.set(userId, setTimeout(unlist, TYPING_MS.listedFor));
  }

  return { typingUserIds, noteTyping };
}

/** Gives `notifyTyping`, to be called on every keystroke; it passes on only the few signals that the others need. */
export function useTypingSignals(sendTyping: (isTyping: boolean) => void) {
  const lastSignalAt = useRef(-Infinity);
  const stopTimer = useRef<Timer>(undefined);
  useEffect(() => () => clearTimeout(stopTimer.current), []);

  function stop() {
    lastSignalAt.current = -Infinity;
    sendTyping(false);
  }

  return (isTyping: boolean): void => {
    clearTimeout(stopTimer.current);
    if (!isTyping) return stop();
    if (performance.now() - lastSignalAt.current > TYPING_MS.betweenSignals) {
      lastSignalAt.current = performance.now();
      sendTyping(true);
    }
    stopTimer.current = setTimeout(stop, TYPING_MS.stopsAfter);
  };
}
