import type { CameraRig } from '@/games/runner-kit/scene/chaseCamera';

/** How the ribbon's lane lines and rungs are made. Phones differ in which way is free of flicker. */
export type Decals = 'opaque' | 'painted' | 'translucent';

export const NOVA_RIG: CameraRig = {
  position: [0, 3.6, 7.9],
  target: [0, 1.35, -12.5],
  fov: 78,
  rushZ: 9,
  rushFov: 14,
  bobRate: 1.7,
};

const { position, fov } = NOVA_RIG;

/** The service chooses one by its feature flags. */
export const NOVA_RENDER_PROFILES = {
  A: { camera: { position, fov, near: 0.1, far: 70 }, decals: 'translucent' },
  B: { camera: { position, fov, near: 1.1, far: 62 }, decals: 'painted' },
  C: { camera: { position, fov, near: 1.1, far: 62 }, decals: 'opaque' },
} as const satisfies Record<string, { camera: object; decals: Decals }>;
