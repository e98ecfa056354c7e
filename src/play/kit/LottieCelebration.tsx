import { StyleSheet, View } from 'react-native';

import { LottiePlayer } from '@/kit/controls/LottiePlayer';
import coinBurst from '@assets/animations/coinBurst.json';
import confetti from '@assets/animations/confetti.json';
import fireworks from '@assets/animations/fireworks.json';
import levelComplete from '@assets/animations/levelComplete.json';
import sugarRush from '@assets/animations/sugarRush.json';

export type LottieId = keyof typeof DOCUMENTS;

type Props = {
  readonly id: LottieId;
  /** Side of the square to draw in; without it the animation fills its parent. */
  readonly size?: number;
  readonly loop?: boolean;
  readonly onDone?: () => void;
};

/** An empty animation that lasts one second. */
const PLACEHOLDER = {
  v: '5.7.0',
  fr: 30,
  ip: 0,
  op: 30,
  w: 100,
  h: 100,
  nm: 'placeholder',
  ddd: 0,
  assets: [],
  layers: [],
};

const DOCUMENTS = { confetti, fireworks, starBurst: PLACEHOLDER, sugarRush, coinBurst, levelComplete };

/** The bundler runs a module at its first use. Called early, this keeps the animations' out of the move that plays one. */
export const loadCelebrations = () => [DOCUMENTS, LottiePlayer] as const;

/** True for an animation without layers. It shows nothing, so mounting a player for it is wasted work. */
export function isBlank(id: LottieId): boolean {
  return DOCUMENTS[id].layers.length === 0;
}

export function LottieCelebration({ id, size, loop = false, onDone }: Props) {
  return (
    <View
      pointerEvents="none"
      style={size === undefined ? StyleSheet.absoluteFill : { position: 'absolute', left: 0, top: 0 }}
    >
      <LottiePlayer cover loop={loop} size={size} source={DOCUMENTS[id]} onDone={onDone} />
    </View>
  );
}
