/*
 * Shows up to two arrows at the sides of the screen for soldiers outside the view. edgeThreats
 * rates each side from the game state, a side rated none gets no arrow, and a press passes the
 * target found by edgeTarget to the look input's glide.
 */
import Ionicons from '@expo/vector-icons/Ionicons';
import { StyleSheet } from 'react-native';
import { shallowEqual } from 'react-redux';

import { edgeTarget, edgeThreats, THREAT } from '@/games/zirazud-uzuder/edgeThreats';
import type { LookInput } from '@/games/zirazud-uzuder/lookInput';
import { useBoard } from '@/play/attempt/useGameRoom';
import { ThumbButton } from '@/play/kit/ThumbButton';
import { GAME_SHELL_CONTROL_INSET } from '@/play/room/roomContext';

import { INK } from './ink';
import type { InRoom } from './inRoom';

/**
 * These names serve as keys into the threats, as the argument of edgeTarget and as the style
 * property that pins the arrow to its edge.
 */
const SIDES = ['left', 'right'] as const;
const SIZE = 44;

/** An arrow on each side where a soldier is out of view, red while one there aims. A press turns to him. */
export function EdgeArrows({ room, look }: InRoom & { readonly look: LookInput }) {
  const threats = useBoard(room, edgeThreats, shallowEqual);
  // The target is worked out from room.live() at the press, not at render, since soldiers and view
  // may have changed in between.
  return SIDES.filter((side) => threats[side] !== THREAT.none).map((side) => (
    <ThumbButton
      actsOn="down"
      key={side}
      label={`Look at the soldier on the ${side}`}
      onPress={() => look.glideTo(edgeTarget(room.live(), side))}
      style={[styles.arrow, { [side]: GAME_SHELL_CONTROL_INSET }]}
    >
      <Ionicons
        color={threats[side] === THREAT.aiming ? INK.danger : 'rgba(255,255,255,0.7)'}
        name={side === 'left' ? 'chevron-back' : 'chevron-forward'}
        size={SIZE}
      />
    </ThumbButton>
  ));
}

/**
 * A top of 50% places the arrow's upper edge at mid-height; the margin of -22, half of SIZE,
 * centres it.
 */
const styles = StyleSheet.create({
  arrow: {
    position: 'absolute',
    top: '50%',
    width: SIZE,
    height: SIZE,
    marginTop: -SIZE / 2,
    borderRadius: SIZE / 2,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: 'rgba(11,13,16,0.4)',
  },
});
