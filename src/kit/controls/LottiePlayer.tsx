import LottieView from 'lottie-react-native';
import { useReducedMotion } from 'react-native-reanimated';

export type LottiePlayerProps = {
  readonly source: {
    v: string;
    fr: number;
    ip: number;
    op: number;
    w: number;
    h: number;
    assets: never[];
    layers: unknown[];
  };
  /** The width and height. Without it the animation fills its parent. */
  readonly size?: number;
  readonly loop: boolean;
  /** Covers the whole area and crops what overflows. */
  readonly cover?: boolean;
  /** Called when a non-looping animation has finished. */
  readonly onDone?: () => void;
};

/** Plays a bundled animation. With reduced motion it shows a still frame: the last one unless it loops. */
export function LottiePlayer({ source, size, loop, cover = false, onDone }: LottiePlayerProps) {
  const still = useReducedMotion();
  return (
    <LottieView
      source={source}
      loop={loop}
      autoPlay={!still}
      progress={still && !loop ? 1 : undefined}
      resizeMode={cover ? 'cover' : 'contain'}
      style={{ width: size ?? '100%', height: size ?? '100%' }}
      onAnimationFinish={onDone}
    />
  );
}
