/*
 * Tells the replay how to rebuild a run from its seed, ticks and recorded actions, using the same
 * engine functions as live play. The action names here must match those that are recorded.
 */
import { onOff, type ReplayRules } from '@/games/seeded/replayRun';

import {
  advance,
  createInitialState,
  finalizeRun,
  type OutpostState,
  repairForResume,
  setAim,
  setCover,
  setTrigger,
  startReload,
  throwGrenade,
} from './engine';

export const replayRules: ReplayRules<OutpostState> = {
  create: (seed) => createInitialState(0, seed),
  advance: (state, ticks) => advance(state, ticks).state,
  actions: {
    // An aim that lacks one of its numbers leaves the state as it was.
    aim: (state, [yaw, pitch]) => (yaw === undefined || pitch === undefined ? state : setAim(state, yaw, pitch)),
    cover: onOff(setCover),
    trigger: onOff(setTrigger),
    reload: startReload,
    grenade: throwGrenade,
    repair: repairForResume,
  },
  timeUp: finalizeRun,
};
