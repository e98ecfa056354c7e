import type { Area } from '../../service';
import { attemptRoutes } from './attemptRoutes';

/** Attempts, from their start to a checked score. */
export const playArea: Area = {
  routes: [attemptRoutes],
};
