import { type StyleProp, View, type ViewStyle } from 'react-native';
import Animated from 'react-native-reanimated';

import { CodeRunner } from '@/games/runner-kit/hero/CodeRunner';
import { useRunFrame } from '@/games/runner-kit/sprites/frameTimers';
import { type MovingStyle, RunnerSprite } from '@/games/runner-kit/sprites/RunnerSprite';
import { CHASER_FRAMES, RUNNER_ART_READY } from '@/play/art/runnerFrames';

type Props = {
  readonly surging: boolean;
  /** False holds the first frame. */
  readonly active: boolean;
  /** From 0 for far away to 1 for caught; it enlarges the golems. */
  readonly close: number;
  readonly heroSize: number;
  readonly width: number;
  /** Points for one unit of a golem's sideways offset. */
  readonly packUnit: number;
  readonly wrapStyle: MovingStyle;
  readonly hidden: boolean;
  readonly hiddenStyle: StyleProp<ViewStyle>;
};

const MEMBERS = [
  { offset: -0.3, factor: 1, flip: false },
  { offset: 0.32, factor: 0.84, flip: true },
  { offset: 0, factor: 0.7, flip: false },
] as const;
const FALLBACK = <CodeRunner character="golem" pose="hero" />;

/** Three running golems, standing on the lower edge of their parent. */
export function ChaserPack({
  surging,
  active,
  close,
  heroSize,
  width,
  packUnit,
  wrapStyle,
  hidden,
  hiddenStyle,
}: Props) {
  const step = useRunFrame(CHASER_FRAMES, surging ? 16 : 12, active);
  const largest = heroSize * (1.06 + 0.4 * close);
  return (
    // An animated opacity overrides a static one on the same view, so hiding needs its own view.
    <View style={hidden && hiddenStyle}>
      <Animated.View style={[{ width, height: largest }, wrapStyle]}>
        {MEMBERS.map(({ offset, factor, flip }) => {
          const size = largest * factor;
          return (
            <RunnerSprite
              fallback={FALLBACK}
              flip={flip}
              frames={CHASER_FRAMES}
              height={size}
              key={offset}
              pose="golem-run-1"
              step={step}
              style={{ position: 'absolute', left: width / 2 + offset * packUnit - size / 2, bottom: -0.2 * size }}
              usePng={RUNNER_ART_READY}
              width={size}
            />
          );
        })}
      </Animated.View>
    </View>
  );
}
