/** The rules of Zirazud Uzuder: everything that a screen, the 3D scene or the service's replay may call. */
export { hash32 } from '@/games/seeded/hash32';
export { advance } from './advance';
export { pickEnemyAt } from './aiming';
export * from './constants';
export type { OutpostEvents } from './events';
export { type Box, coverBox, DESTRUCTIBLE, highStructure, stationGeom, type StationGeometry } from './geometry';
export { canThrowGrenade, grenadeTarget, throwGrenade } from './grenades';
export { setAim, setAutoFire, setCover, setTrigger, startReload, stepSlot } from './inputs';
export { occlusionT, rayBox, type Vector, visibleFrom } from './rays';
export { enemyLineClear, enemyShotLine } from './returnFire';
export { bossOf, enemiesInWave, maxActiveInWave, rosterFor, travelProgress, WAVE_ROSTERS, waveProgress } from './rosters';
export { pathClear, routeBetween, routeFallbacks } from './routes';
export { castShot, streakMultiplier } from './shots';
export {
  aimSecondsFor,
  enemyMuzzle,
  enemyParts,
  KINDS,
  type OutpostEnemy,
  type OutpostKind,
  rayEnemy,
  shotDamage,
  type SoldierParts,
  WAVE3_AIM_MUL,
  WAVE3_DAMAGE_MUL,
} from './soldiers';
export { accuracyOf, canResume, createInitialState, finalizeRun, type OutpostGrenade, type OutpostState, repairForResume } from './state';
export {
  arenaForWave,
  COMMANDER_STATIONS,
  commanderOf,
  type HighPost,
  type OutpostCover,
  type OutpostStation,
  stationForWave,
  STATIONS,
  WAVE_STATIONS,
} from './stations';
export { aimAt, aimDir, eyeHeight, eyePos, FOV, verticalFov } from './view';
export { WAVE3_SPAWN_GAP_MUL } from './waves';
