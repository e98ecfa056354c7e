/*
 * Both exports share one lazy import of the screens' module.
 */
import { lazyScreens } from '@/kit/data/lazyScreens';

const later = lazyScreens(() => import('./laterScreens'));

export const laterScreen = later.screen;

export const preloadLaterScreens = later.preload;
