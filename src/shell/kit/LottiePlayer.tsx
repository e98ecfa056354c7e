import LottieView from 'lottie-react-native';
import { useReducedMotion } from 'react-native-reanimated';

export type LottiePlayerProps = {
  readonly source: { v: string; fr: number; ip: number; op: number; w: number; h: number; assets: never[]; layers: unknown[] };
  readonly size: number;
  readonly loop: boolean;
};

/** Plays an animation that ships with the app. With reduced motion it stands still: one that ends shows its end. */
export function LottiePlayer({ source, size, loop }: LottiePlayerProps) {
  const still = useReducedMotion();
  return (
    <LottieView
      source={source}
      loop={loop}
      autoPlay={!still}
      progress={still && !loop ? 1 : undefined}
      style={{ width: size, height: size }}
    />
  );
}
