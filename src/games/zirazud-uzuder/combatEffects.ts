/*
 * Gives each batch of engine events its feedback. `play` first trims the queue of cues, then adds
 * cues for the scene and plays sounds and haptics, and finally writes texts over the scene. The
 * queue and the sound turns outlive a batch; the scene has to take its cues out of the same array.
 */
import { clamp } from '@/games/seeded/clamp';
import { haptic } from '@/platform/haptics';
import type { JuiceOverlayHandle } from '@/play/kit/JuiceOverlay';
import { SoundService } from '@/play/sound/SoundService';

import { COMMANDER_BONUS, enemyShotLine, MEDKIT_HP, type OutpostEvents } from './engine';
import { INK } from './hud/ink';
import type { ScreenSize } from './lookInput';
import type { OutpostCue } from './scene/cues';
import { commanderName, waveName } from './waveNames';

/** What lies over the scene. */
export type Overlay = {
  /**
   * Null while no overlay is attached; the floating texts and confetti are then dropped.
   */
  readonly juice: Pick<JuiceOverlayHandle, 'float' | 'confetti'> | null;
  readonly size: ScreenSize;
  /**
   * Called without its object, so an implementation must not rely on `this`.
   */
  markHit(): void;
  flashHurt(): void;
};

const RIFLE_SOUNDS = ['rifleShot1', 'rifleShot2', 'rifleShot3'] as const;
const ENEMY_SOUNDS = ['enemyShot1', 'enemyShot2'] as const;
const ENEMY_SOUNDS_A_BATCH = 2;
/** A scene that draws no frames consumes no cues. When the queue exceeds `most`, only the newest `kept` remain. */
const QUEUE = { most: 64, kept: 32 } as const;

export const COMBAT_SOUNDS = [...RIFLE_SOUNDS, ...ENEMY_SOUNDS, 'playerHurt', 'rifleReload', 'grenadeBlast'] as const;

/** Turns the events of each batch of ticks into sounds, haptics, floating texts and cues for the scene. */
export function createCombatEffects() {
  // Handed out once and changed in place. Replacing the array would leave the scene reading an old
  // one.
  const cues: OutpostCue[] = [];
  let rifleTurn = 0;
  let enemyTurn = 0;

  function playerFire({ shots, explosions }: OutpostEvents, st: number): void {
    for (const { to, hit, onCover } of shots) cues.push({ kind: 'shot', st, to, hit, onCover });
    for (const at of explosions) cues.push({ kind: 'blast', st, at });
    // Comes after the loops because a grenade may burst in a batch without any shots.
    if (shots.length === 0) return;
    rifleTurn = (rifleTurn + 1) % RIFLE_SOUNDS.length;
    SoundService.play(RIFLE_SOUNDS[rifleTurn] ?? 'rifleShot1', { volume: 0.8 });
  }

  function enemyFire({ state, damage, blocked }: OutpostEvents, st: number): void {
    let heard = 0;
    // Hits come first in the joined list, so the index tells them from blocked shots: with one hit
    // and three blocked, only index 0 is a hit.
    [...damage, ...blocked].forEach(({ fromId: id }, index) => {
      const shooter = state.enemies.find((soldier) => soldier.id === id);
      // The shooter may no longer be in the state when the batch ends. Without a place to fire
      // from there is neither a cue nor a sound.
      if (!shooter) return;
      cues.push({ kind: 'enemyShot', st, id, ...enemyShotLine(state, shooter), hit: index < damage.length });
      heard += 1;
      // Further shots still have their cue; only the sound is limited.
      if (heard > ENEMY_SOUNDS_A_BATCH) return;
      enemyTurn = (enemyTurn + 1) % ENEMY_SOUNDS.length;
      // Fades with the distance from the origin: 0.7 at 11 m. It stays at 0.85 nearer than 2.75 m
      // and at 0.3 beyond 33 m.
      const volume = clamp(0.9 - Math.hypot(shooter.x, shooter.z) / 55, 0.3, 0.85);
      SoundService.play(ENEMY_SOUNDS[enemyTurn] ?? 'enemyShot1', { volume });
    });
  }

  return {
    cues,
    /** `st` is the station at which the batch began. */
    play(events: OutpostEvents, st: number, overlay: Overlay): void {
      // Trimmed before adding, so this batch's own cues survive in full, even if the queue then
      // exceeds the limit for a while.
      if (cues.length > QUEUE.most) cues.splice(0, cues.length - QUEUE.kept);
      playerFire(events, st);
      enemyFire(events, st);
      confirmHits(events, overlay);
      if (events.explosions.length > 0) {
        SoundService.play('grenadeBlast', { volume: 0.95 });
        haptic('heavy');
      }
      // However many shots hit in one batch, the player is hurt once on screen and in sound.
      if (events.damage.length > 0) {
        cues.push({ kind: 'hurt' });
        SoundService.play('playerHurt', { volume: 0.8 });
        haptic('medium');
        overlay.flashHurt();
      }
      if (events.reloadStarted) SoundService.play('rifleReload', { volume: 0.6 });
      announceWaves(events, overlay);
    },
  };
}

/** These texts rise over the crosshair, so they have no plate that would hide the next soldier. */
function confirmHits({ shots, kills }: OutpostEvents, { juice, size: { width, height }, markHit }: Overlay): void {
  // One mark for the whole batch, while each kill below has its own sound and points.
  if (shots.some(({ hit }) => hit)) markHit();
  for (const { head, points } of kills) {
    SoundService.play(head ? 'combo' : 'coin', { volume: 0.45 });
    haptic('light');
    juice?.float(width / 2, height / 2 - 40, `+${points}`, { color: INK.gold, fontSize: 20, isBare: true });
    if (head) juice?.float(width / 2, height / 2 - 66, 'HEADSHOT', { color: INK.accent, fontSize: 16, isBare: true });
  }
}

function announceWaves({ waveCleared, waveStarted, commanderDown, ended }: OutpostEvents, overlay: Overlay): void {
  const { juice, size } = overlay;
  const banner = (y: number, text: string, color: string, fontSize: number) =>
    juice?.float(size.width / 2, y, text, { color, fontSize });
  // A wave that ends the run isn't announced, as nobody moves up after it.
  if (waveCleared !== null && !ended) {
    SoundService.play('win', { volume: 0.45 });
    banner(0.3 * size.height, `Wave cleared · +${MEDKIT_HP} health · moving up`, INK.healthy, 18);
  }
  if (waveStarted !== null) banner(0.38 * size.height, waveName(waveStarted, ' of '), INK.text, 24);
  if (commanderDown !== null) {
    SoundService.play('win');
    juice?.confetti({ count: 30 });
    banner(0.3 * size.height, `${commanderName(commanderDown)} down · +${COMMANDER_BONUS}`, INK.gold, 22);
  }
}
