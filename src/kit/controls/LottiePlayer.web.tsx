/*
 * Plays an animation in a `div` that lottie-web fills. With reduced motion a looping animation
 * stays unplayed, and any other jumps to its end.
 */
import lottie from 'lottie-web/build/player/lottie_light';
import { useEffect, useEffectEvent, useRef } from 'react';
import { useReducedMotion } from 'react-native-reanimated';

import type { LottiePlayerProps } from './LottiePlayer';

/** The browser's player. The native package's web version would download its renderer from a CDN. */
export function LottiePlayer({ source, size, loop, cover = false, onDone }: LottiePlayerProps) {
  const still = useReducedMotion();
  const frame = useRef<HTMLDivElement>(null);
  // Calls the latest `onDone` without being a dependency, so a new callback doesn't restart the
  // animation.
  const done = useEffectEvent(() => onDone?.());

  useEffect(() => {
    if (!frame.current) return undefined;
    const animation = lottie.loadAnimation({
      container: frame.current,
      animationData: source,
      loop,
      autoplay: !still,
      rendererSettings: { preserveAspectRatio: cover ? 'xMidYMid slice' : 'xMidYMid meet' },
    });
    animation.addEventListener('complete', () => done());
    // `op` is the exclusive end: from 0 to 60, the last frame is 59. `true` means frames, not
    // milliseconds.
    if (still && !loop) animation.goToAndStop(source.op - 1, true);
    return () => animation.destroy();
  }, [source, loop, still, cover]);

  return <div ref={frame} style={{ width: size ?? '100%', height: size ?? '100%' }} aria-hidden />;
}
