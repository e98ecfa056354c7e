import type { Area } from '../../service';
import { contentHost } from './contentHost';
import { platformRoutes } from './platformRoutes';
import { fileStore, uploadRoutes } from './uploads';

/** Flags, maintenance, the content host and players' files. */
export const platformArea: Area = {
  routes: [platformRoutes, uploadRoutes],
  pages: [contentHost, fileStore],
};
