/** The rules of Zirazud Uzuder: everything that a screen, the 3D scene or the service's replay may call. */
export { hash32 } from '@/games/seeded/hash32';
export { advance } from './rules/advance';
export { pickEnemyAt } from './rules/aiming';
export * from './rules/constants';
export type { OutpostEvents } from './rules/events';
export { type Box, coverBox, DESTRUCTIBLE, highStructure, stationGeom, type StationGeometry } from './rules/geometry';
export { canThrowGrenade, grenadeTarget, throwGrenade } from './rules/grenades';
export { setAim, setAutoFire, setCover, setTrigger, startReload, stepSlot } from './rules/inputs';
export { occlusionT, rayBox, type Vector, visibleFrom } from './rules/rays';
export { enemyLineClear, enemyShotLine } from './rules/returnFire';
export {
  bossOf,
  enemiesInWave,
  maxActiveInWave,
  rosterFor,
  travelProgress,
  WAVE_ROSTERS,
  waveProgress,
} from './rules/rosters';
export { pathClear, routeBetween, routeFallbacks } from './rules/routes';
export { castShot, streakMultiplier } from './rules/shots';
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
} from './rules/soldiers';
export {
  accuracyOf,
  canResume,
  createInitialState,
  finalizeRun,
  type OutpostGrenade,
  type OutpostState,
  repairForResume,
} from './rules/state';
export {
  arenaForWave,
  COMMANDER_STATIONS,
  commanderOf,
  type HighPost,
  type OutpostCover,
  type OutpostStation,
  stationForWave,
  stationOf,
  STATIONS,
  WAVE_STATIONS,
} from './rules/stations';
export { aimAt, aimDir, eyeHeight, eyePos, FOV, verticalFov } from './rules/view';
export { WAVE3_SPAWN_GAP_MUL } from './rules/waves';
