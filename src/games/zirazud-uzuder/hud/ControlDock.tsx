/*
 * Draws the row at the foot of the screen: health and ammunition, then the chips for ducking,
 * reloading, throwing a grenade and changing the look sensitivity. What is shown comes from the
 * game state through useBoard selectors, while presses go out through the actions object, so the
 * dock keeps no copy of the game's state. The one thing it holds itself is whether the sensitivity
 * panel is open.
 */
import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { type ComponentProps, useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { shallowEqual } from 'react-redux';

import { canThrowGrenade, MAG_SIZE, type OutpostState, PLAYER_HP } from '@/games/zirazud-uzuder/engine';
import type { LookInput } from '@/games/zirazud-uzuder/lookInput';
import { SENS_LABELS, useOutpostSensitivity } from '@/games/zirazud-uzuder/lookSensitivity';
import type { OutpostActions } from '@/games/zirazud-uzuder/outpostActions';
import { appFonts } from '@/kit/theme/appFonts';
import { useAppTheme } from '@/kit/theme/useAppTheme';
import { useBoard } from '@/play/attempt/useGameRoom';
import { GameText } from '@/play/kit/GameText';
import { AttemptBadge } from '@/play/kit/ImmersiveHud';
import { ThumbButton } from '@/play/kit/ThumbButton';
import { useContentInsets } from '@/play/room/useContentInsets';

import { Gauge } from './Gauge';
import { INK, PLATE } from './ink';
import { type InRoom, isLowOnHealth } from './inRoom';
import { SensitivityPanel } from './SensitivityPanel';

/**
 * Chip sets the children and the style itself, so callers can't pass them. Everything else
 * ThumbButton accepts is passed through.
 */
type ChipProps = Omit<ComponentProps<typeof ThumbButton>, 'children' | 'style'> & {
  readonly icon: ComponentProps<typeof MaterialCommunityIcons>['name'];
  readonly text: string;
  /** For a chip whose text changes in play: its neighbours must not move under the thumb. */
  readonly minWidth?: number;
};

/** From this window width the Sens chip names the step. */
const ROOMY_FROM = 700;

type Props = InRoom & { readonly actions: OutpostActions; readonly look: LookInput };

/** Health and ammunition, and the chips, in a row at the foot. */
export function ControlDock({ room, actions, look }: Props) {
  const { bottom } = useContentInsets();
  const { width } = useWindowDimensions();
  // The hook returns the current step, which picks its name from SENS_LABELS for both the chip's
  // label and, in a wide window, its text.
  const sensitivity = SENS_LABELS[useOutpostSensitivity()];
  const [isPicking, setPicking] = useState(false);
  // chipsOf builds a new object on each call, so the results are compared field by field. Compared
  // by reference, they would differ every time.
  const { isDucked, canReload, canThrow, cooldownS } = useBoard(room, chipsOf, shallowEqual);
  const { isPlaying } = room;
  // Shared by Reload, Grenade and Sens, which act when the thumb lifts and also receive the look
  // input's startDrag. Duck is left out because it acts on touch down. The const assertion keeps
  // 'lift' a literal type.
  const lift = { actsOn: 'lift', startDrag: look.startDrag } as const;
  // The dock spans the whole width, so box-none keeps it from catching touches in the gaps between
  // chips. Sens has no isDisabled, so it can be used while the game isn't playing.
  return (
    <>
      <View pointerEvents="box-none" style={[styles.dock, { bottom: bottom + 10 }]}>
        <Stats room={room} />
        <Chip
          actsOn="down"
          icon={isDucked ? 'shield' : 'shield-outline'}
          isDisabled={!isPlaying}
          isSelected={isDucked}
          label={isDucked ? 'Stand up' : 'Duck into cover'}
          minWidth={96}
          onPress={actions.toggleCover}
          text={isDucked ? 'In cover' : 'Duck'}
        />
        <Chip
          {...lift}
          icon="reload"
          isDisabled={!isPlaying || !canReload}
          label="Reload"
          onPress={actions.reload}
          text="Reload"
        />
        <Chip
          {...lift}
          icon="bomb"
          isDisabled={!isPlaying || !canThrow}
          label="Throw grenade"
          minWidth={100}
          onPress={actions.grenade}
          text={cooldownS > 0 ? `${cooldownS}s` : 'Grenade'}
        />
        <Chip
          {...lift}
          icon="tune-variant"
          label={`Look sensitivity: ${sensitivity}. Change`}
          onPress={() => setPicking((was) => !was)}
          text={width < ROOMY_FROM ? 'Sens' : `Sens · ${sensitivity}`}
        />
        <View pointerEvents="none">
          <AttemptBadge {...room.hud} />
        </View>
      </View>
      {isPicking ? <SensitivityPanel bottom={bottom + 72} onClose={() => setPicking(false)} /> : null}
    </>
  );
}

/**
 * Reduces the state to what the chips show. Reload needs a magazine that isn't full and no reload
 * under way. The cooldown is rounded up, so 9.2 seconds reads "10s" and 0.3 reads "1s"; the chip
 * says "Grenade" again only once the time has run out.
 */
function chipsOf(state: OutpostState) {
  return {
    isDucked: state.duck,
    canReload: state.reloadT <= 0 && state.ammo < MAG_SIZE,
    canThrow: canThrowGrenade(state),
    cooldownS: Math.ceil(state.grenadeT),
  };
}

function Stats({ room }: InRoom) {
  const { colors } = useAppTheme();
  // Rounding up keeps a living player from reading 0: 0.4 shows as 1. The lower bound turns a
  // negative value into 0, which also keeps the gauge's share from going below zero.
  const health = useBoard(room, ({ hp }) => Math.max(0, Math.ceil(hp)));
  const color = useBoard(room, isLowOnHealth) ? colors.danger : INK.healthy;
  // A running reload replaces the count, so the old number of rounds isn't shown during it.
  const rounds = useBoard(room, ({ ammo, reloadT }) => (reloadT > 0 ? 'Reloading…' : `${ammo}/${MAG_SIZE}`));
  return (
    <View pointerEvents="none" style={styles.stats}>
      <View accessibilityLabel={`Health ${health}`} accessible style={styles.line}>
        <MaterialCommunityIcons color={color} name="heart" size={14} />
        <GameText style={[styles.text, styles.health, { color }]}>{health}</GameText>
        <Gauge color={color} height={5} share={health / PLAYER_HP} width={48} />
      </View>
      <View style={styles.line}>
        <MaterialCommunityIcons color={INK.gold} name="ammunition" size={14} />
        <GameText style={styles.text}>{rounds}</GameText>
      </View>
    </View>
  );
}

/**
 * isSelected is read here for the colours and still reaches ThumbButton with the other props. The
 * selected style comes last so that its border and background replace those of the chip.
 */
function Chip({ icon, text, minWidth, ...button }: ChipProps) {
  return (
    <ThumbButton {...button} style={[styles.chip, { minWidth }, button.isSelected && styles.selected]}>
      <MaterialCommunityIcons color={button.isSelected ? INK.healthy : INK.text} name={icon} size={17} />
      <GameText selectable={false} style={styles.text}>
        {text}
      </GameText>
    </ThumbButton>
  );
}

/**
 * FirePad's offsets rest on the dock's 46 point height, its gap of 6 and its 10 points above the
 * inset, so change them together. The dock is anchored at the bottom, so a wrapped row makes it
 * grow upward. Tabular figures keep changing counts from shifting the text.
 */
const styles = StyleSheet.create({
  dock: {
    position: 'absolute',
    left: 0,
    right: 0,
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 6,
  },
  stats: { ...PLATE, height: 46, justifyContent: 'center', paddingHorizontal: 10, borderRadius: 14 },
  line: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  health: { minWidth: 24 },
  chip: {
    ...PLATE,
    height: 46,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 5,
    paddingHorizontal: 10,
    borderRadius: 14,
  },
  selected: { borderColor: INK.healthy, backgroundColor: 'rgba(16,74,52,0.85)' },
  text: {
    fontFamily: appFonts.poppins.semiBold,
    fontSize: 12,
    lineHeight: 18,
    color: INK.text,
    fontVariant: ['tabular-nums'],
  },
});
