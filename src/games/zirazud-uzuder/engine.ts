/** The rules of Zirazud Uzuder: everything that a screen, the 3D scene or the service's replay may call. */
export { advance } from './rules/advance';
export { pickEnemyAt } from './rules/aiming';
export * from './rules/constants';
export type { OutpostEvents } from './rules/events';
export { type Box, coverBox, DESTRUCTIBLE, highStructure, stationGeom } from './rules/geometry';
export { canThrowGrenade, grenadeTarget, throwGrenade } from './rules/grenades';
export { setAim, setAutoFire, setCover, setTrigger, startReload, stepSlot } from './rules/inputs';
export { rayBox, type Vector } from './rules/rays';
export { enemyLineClear, enemyShotLine } from './rules/returnFire';
export { bossOf, maxActiveInWave, rosterFor, travelProgress, waveProgress } from './rules/rosters';
export { routeBetween } from './rules/routes';
export { castShot } from './rules/shots';
export {
  aimSecondsFor,
  enemyMuzzle,
  enemyParts,
  KINDS,
  type OutpostEnemy,
  type OutpostKind,
  rayEnemy,
  shotDamage,
} from './rules/soldiers';
export {
  canResume,
  createInitialState,
  finalizeRun,
  type OutpostGrenade,
  type OutpostState,
  repairForResume,
} from './rules/state';
export {
  commanderOf,
  type OutpostCover,
  type OutpostStation,
  stationForWave,
  stationOf,
  STATIONS,
} from './rules/stations';
export { aimAt, eyeHeight, eyePos, FOV, verticalFov } from './rules/view';

// The rest of the rules' interface, which no other module calls at present.

/** @public */
export { hash32 } from '@/games/seeded/hash32';
/** @public */
export { type StationGeometry } from './rules/geometry';
/** @public */
export { occlusionT, visibleFrom } from './rules/rays';
/** @public */
export { enemiesInWave, WAVE_ROSTERS } from './rules/rosters';
/** @public */
export { pathClear, routeFallbacks } from './rules/routes';
/** @public */
export { streakMultiplier } from './rules/shots';
/** @public */
export { type SoldierParts, WAVE3_AIM_MUL, WAVE3_DAMAGE_MUL } from './rules/soldiers';
/** @public */
export { accuracyOf } from './rules/state';
/** @public */
export { arenaForWave, COMMANDER_STATIONS, type HighPost, WAVE_STATIONS } from './rules/stations';
/** @public */
export { aimDir } from './rules/view';
/** @public */
export { WAVE3_SPAWN_GAP_MUL } from './rules/waves';
