import type { ComponentType } from 'react';

import * as screens from './laterScreens';

/** For a route file. The phone has all screens in its bundle, and runs a screen's module when it is first picked. */
export function laterScreen<Props extends object>(
  pick: (all: typeof screens) => ComponentType<Props>,
): ComponentType<Props> {
  return pick(screens);
}

/** Only a browser has something to download. */
export function preloadLaterScreens(): void {}
