/** A deterministic physics world of circles in a box, for the games with balls. */
export { FIXED_DT } from '@/play/loop/fixedDt';
export { centres } from './contacts';
export { stepFixed } from './stepFixed';
export {
  addBody,
  createWorld,
  type PhysicsBody,
  type PhysicsWorld,
  removeBodies,
  speed,
  wake,
  type WorldConfig,
} from './world';

// The rest of the rules' interface, which no other module calls at present.

/** @public */
export { resolveCollisions } from './contacts';
/** @public */
export { integrate, type StepHooks, tick, updateSleep } from './stepFixed';
/** @public */
export { DEFAULT_CONFIG, distance, gap } from './world';
