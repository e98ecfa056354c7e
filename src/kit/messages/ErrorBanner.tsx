import { useEffect, useEffectEvent, useState } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';

import { anyBlockedUntil, formatWait, subscribeRateLimit } from '@/core/api/rateLimits';
import { now, subscribeClock } from '@/core/device/clock';

import { MessageBanner } from './MessageBanner';

type Props = {
  readonly error?: string | null;
  readonly onRetry?: () => void;
  readonly fallbackMessage?: string;
  /** Without the cross, the way to try again stays. */
  readonly dismissible?: boolean;
  readonly style?: StyleProp<ViewStyle>;
};

const RATE_LIMIT_WORDS = /too many|too quickly|too often|slow down|rate limit/i;
/** After a longer block there is no automatic retry: the player has moved on by then. */
const MAX_RETRY_WAIT_MS = 960_000;

/** The banner of a failed load or action. For a rate limit it counts down the wait and then retries by itself. */
export function ErrorBanner({ error, onRetry, ...look }: Props) {
  const { until, at } = useRateLimitBlock(error, onRetry);
  if (!error || until <= at) {
    return <MessageBanner message={error} onRetry={onRetry} {...look} />;
  }
  const label = `${onRetry ? 'Retrying in' : 'Try again in'} ${formatWait(until - at)}`;
  return (
    <MessageBanner
      message="Too many requests just now. Nothing is lost — we will try again for you."
      actions={[{ label, onPress: () => {}, primary: true, disabled: true }]}
      {...look}
    />
  );
}

/** When the rate limit behind `error` ends (0 for any other error), and the current time. */
function useRateLimitBlock(error: string | null | undefined, onRetry: (() => void) | undefined) {
  const [block, setBlock] = useState(() => readBlock(error));
  const retry = useEffectEvent(() => onRetry?.());

  useEffect(() => {
    const read = () => setBlock(readBlock(error));
    read();
    return subscribeRateLimit(read);
  }, [error]);

  const { until } = block;
  useEffect(() => {
    const wait = until - now();
    if (wait <= 0) return undefined;
    const stopTicking = subscribeClock(() => {
      const at = now();
      setBlock({ until, at });
      if (at < until) return;
      stopTicking();
      if (wait <= MAX_RETRY_WAIT_MS) retry();
    });
    return stopTicking;
  }, [until]);

  return block;
}

function readBlock(error: unknown): { until: number; at: number } {
  const limited = typeof error === 'string' && RATE_LIMIT_WORDS.test(error);
  return { until: limited ? anyBlockedUntil() : 0, at: now() };
}
