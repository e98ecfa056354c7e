/*
 * Draws a character's picture in a square box and leaves its movement to the animated wrapper
 * around it.
 */
import type { ReactNode } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';

import { ArtImage } from '@/play/art/ArtImage';
import { charArt } from '@/play/art/gameArt';

import { AnimatedCharacter, type CharacterMotion } from './AnimatedCharacter';

type Props = CharacterMotion & {
  /** The name of the character's picture. */
  readonly pose: string;
  readonly size: number;
  /** Drawn while there is no picture. */
  readonly fallback?: ReactNode;
  readonly idle?: boolean;
  /**
   * Goes to the wrapper with the motion props, not to the picture.
   */
  readonly style?: StyleProp<ViewStyle>;
};

export function GameMascot({ pose, size, fallback, idle = true, enabled = true, ...motion }: Props) {
  // The character moves only if both switches are on; either one turned off stops it.
  return (
    <AnimatedCharacter {...motion} enabled={idle && enabled}>
      <ArtImage fallback={fallback} height={size} pointerEvents="none" uri={charArt(pose)} width={size} />
    </AnimatedCharacter>
  );
}
