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
  /** Side of its square; it fills its parent without one. */
  readonly size?: number;
  readonly loop: boolean;
  /** Covers the whole area and crops what overflows. */
  readonly cover?: boolean;
  /** An animation that ends has ended. */
  readonly onDone?: () => void;
};

/** Plays an animation that ships with the app. With reduced motion it stands still: one that ends shows its end. */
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
