import type { Area } from '../../service';
import { contentHost } from './contentHost';
import { platformRoutes } from './platformRoutes';
import { sharedLinks } from './sharedLinks';
import { sitePages } from './sitePages';
import { fileStore, uploadRoutes } from './uploads';

/** Flags, maintenance, the content host, the web site and players' files. */
export const platformArea: Area = {
  routes: [platformRoutes, uploadRoutes],
  pages: [contentHost, fileStore, sitePages, sharedLinks],
};
