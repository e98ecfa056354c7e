/*
 * Draws the animation into a div with lottie-web, in an effect because the div must exist first.
 */
import lottie from 'lottie-web/build/player/lottie_light';
import { useEffect, useRef } from 'react';
import { useReducedMotion } from 'react-native-reanimated';

import type { LottiePlayerProps } from './LottiePlayer';

/** The phone's player would fetch its renderer from elsewhere in a browser. */
export function LottiePlayer({ source, size, loop }: LottiePlayerProps) {
  const still = useReducedMotion();
  const frame = useRef<HTMLDivElement>(null);

  useEffect(() => {
    if (!frame.current) return undefined;
    const animation = lottie.loadAnimation({
      container: frame.current,
      animationData: source,
      loop,
      autoplay: !still,
    });
    // `op` is the frame after the last one, so with `op` 60 this stops at 59. `true` counts in
    // frames, not milliseconds.
    if (still && !loop) animation.goToAndStop(source.op - 1, true);
    return () => animation.destroy();
  }, [source, loop, still]);

  return <div ref={frame} style={{ width: size, height: size }} aria-hidden />;
}
