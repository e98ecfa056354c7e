import type { Area } from '../../service';
import { deviceRoutes } from './devices';
import { methodRoutes, seedPins } from './methods';
import { passwordControl, passwordRoutes } from './passwords';
import { stepUpRoutes } from './stepUp';
import { twoFactorRoutes } from './twoFactorRoutes';

/** Passwords, the PIN, the second factor, step-up tokens and signed-in devices. */
export const securityArea: Area = {
  routes: [deviceRoutes, methodRoutes, passwordRoutes, stepUpRoutes, twoFactorRoutes],
  control: [passwordControl],
  seed: seedPins,
};
