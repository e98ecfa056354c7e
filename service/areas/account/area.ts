import type { Area } from '../../service';
import { appContentRoutes, avatarPictures } from './appContent';
import { profileRoutes } from './profile';

/** The player's own record, identity checks, support and editorial texts. */
export const accountArea: Area = {
  routes: [profileRoutes, appContentRoutes],
  pages: [avatarPictures],
};
