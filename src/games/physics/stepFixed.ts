/*
 * Runs the simulation in fixed steps that change the world in place. Each step moves the awake
 * bodies, bounces pairs that met on the way if the config asks for it, pushes overlaps apart and
 * then updates sleep. Sleep comes last so that it judges the speeds left by the contacts.
 */
import { FIXED_DT } from '@/play/loop/fixedDt';

import { centres, clampToWalls, type CollisionHook, resolveCollisions, resolveSweptContacts } from './contacts';
import { type PhysicsWorld, speed } from './world';

export type StepHooks = {
  readonly preStep?: (world: PhysicsWorld) => void;
  /** Called for every contact in every pass, whether or not the bodies are approaching. */
  readonly onCollision?: CollisionHook;
};

/** Advances the world by n steps of `FIXED_DT`, in place. */
export function stepFixed(world: PhysicsWorld, n: number, hooks?: StepHooks): void {
  for (let step = 0; step < n; step += 1) {
    hooks?.preStep?.(world);
    if (world.contactAtImpact) {
      // Positions are taken before `integrate` overwrites them, because the sweep needs both ends
      // of each path.
      const starts = centres(world);
      integrate(world);
      resolveSweptContacts(world, starts, hooks?.onCollision);
    } else {
      integrate(world);
    }
    resolveCollisions(world, hooks?.onCollision);
    updateSleep(world);
  }
}

/** @public */
export function tick(world: PhysicsWorld, hooks?: StepHooks): void {
  stepFixed(world, 1, hooks);
}

/** @public */
export function integrate(world: PhysicsWorld): void {
  for (const body of world.bodies) {
    if (body.sleeping) continue;
    // Velocity changes before position, so a body already moves at its new speed within this step.
    body.vy += world.gravity * FIXED_DT;
    body.vx *= world.damping;
    body.vy *= world.damping;
    body.x += body.vx * FIXED_DT;
    body.y += body.vy * FIXED_DT;
    clampToWalls(world, body);
  }
}

/** @public */
export function updateSleep(world: PhysicsWorld): void {
  for (const body of world.bodies) {
    if (body.sleeping) continue;
    if (speed(body) < world.sleepSpeed) {
      body.restTicks += 1;
      if (body.restTicks < world.sleepTicks) continue;
      body.sleeping = true;
      body.vx = 0;
      body.vy = 0;
    } else {
      // One faster step restarts the count, so only an unbroken rest leads to sleep.
      body.restTicks = 0;
    }
  }
}
