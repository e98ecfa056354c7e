/** A small world of circles in a box, the same on every machine: what games with balls stand on. */
export { FIXED_DT } from '@/play/loop/fixedDt';
export { centres, type CollisionHook, resolveCollisions } from './contacts';
export { integrate, stepFixed, type StepHooks, tick, updateSleep } from './stepFixed';
export {
  addBody,
  createWorld,
  DEFAULT_CONFIG,
  distance,
  gap,
  type PhysicsBody,
  type PhysicsWorld,
  removeBodies,
  speed,
  wake,
  type WorldConfig,
} from './world';
