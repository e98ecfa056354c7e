import { type GameRules, type LoggedAction, onOff } from '@/games/seeded/gameRules';

import {
  advance,
  BOSS_WAVE,
  canResume,
  createInitialState,
  ENGINE_VERSION,
  finalizeRun,
  type OutpostEvents,
  type OutpostState,
  repairForResume,
  setAim,
  setCover,
  setTrigger,
  startReload,
  throwGrenade,
} from './engine';

export const gameRules: GameRules<OutpostState, OutpostEvents> = {
  slug: 'zirazud-uzuder',
  engine: ENGINE_VERSION,
  practiceKey: 'zirazud-uzuder',
  createInitialState,
  canResume,
  advance,
  actions: {
    aim: (state, [yaw, pitch]) => (yaw === undefined || pitch === undefined ? state : setAim(state, yaw, pitch)),
    cover: onOff(setCover),
    trigger: onOff(setTrigger),
    reload: startReload,
    grenade: throwGrenade,
    repair: repairForResume,
  },
  timeUp: finalizeRun,
  actionsAt: { resume: ['repair'], open: ['repair'], close: ['trigger', 0] },
  heldActions,
  overReason: ({ isOver }) => (isOver ? 'down' : null),
  level: ({ wave }) => Math.min(wave, BOSS_WAVE),
};

/**
 * The actions that turn the logged input into the held one. Ducking releases the trigger and the trigger ends a duck,
 * so "cover" 1 is logged before "trigger" and "cover" 0 after it.
 */
function heldActions(logged: OutpostState, held: OutpostState): LoggedAction[] {
  const actions: LoggedAction[] = [];
  if (held.aimYaw !== logged.aimYaw || held.aimPitch !== logged.aimPitch) {
    const { aimYaw, aimPitch } = setAim(held, toFourDecimals(held.aimYaw), toFourDecimals(held.aimPitch));
    actions.push(['aim', aimYaw, aimPitch]);
  }
  if (held.duck && !logged.duck) actions.push(['cover', 1]);
  if (held.trigger !== logged.trigger) actions.push(['trigger', Number(held.trigger)]);
  if (!held.duck && logged.duck) actions.push(['cover', 0]);
  return actions;
}

/** Rounds an angle to keep the log short. It never returns -0, which JSON can't store. */
function toFourDecimals(angle: number): number {
  return Math.round(angle * 10000) / 10000 || 0;
}
