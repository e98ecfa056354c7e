import type { Area } from '../../service';
import { notificationsControl } from './control';
import { inboxRoutes } from './inboxRoutes';
import { prefsRoutes } from './prefs';
import { pushRoutes } from './pushDevices';
import { releaseFiles, releaseRoutes } from './releases';
import { seedNotifications } from './seed';

/** A player's notifications and preferences, push, release notes and updates. */
export const notificationsArea: Area = {
  routes: [inboxRoutes, prefsRoutes, pushRoutes, releaseRoutes],
  pages: [releaseFiles],
  control: [notificationsControl],
  seed: seedNotifications,
};
