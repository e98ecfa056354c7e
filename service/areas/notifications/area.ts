import type { Area } from '../../service';

/** A player's notifications and preferences, and release notes. */
export const notificationsArea: Area = {};
