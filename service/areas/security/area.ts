import type { Area } from '../../service';
import { deviceRoutes } from './devices';

/** Passwords, the PIN, the second factor, step-up tokens and signed-in devices. */
export const securityArea: Area = {
  routes: [deviceRoutes],
};
