/*
 * Puts the globals of the phone's modules onto the app's global scope and exports the functions
 * that drive the phone from outside. The assignment runs on load, after the imports, and these
 * already read `host` from the same scope, so `host` has to be there first.
 */
import { appGlobals } from './app';
import { drawingGlobals } from './drawingThread';
import { expoGlobals } from './expoModules';
import { graphicsGlobals } from './graphics';
import { host } from './host';
import { reactGlobals } from './reactModules';
import { timeGlobals } from './time';

Object.assign(globalThis, {
  global: globalThis,
  window: globalThis,
  self: globalThis,
  TextEncoder: class {
    /**
     * The copy turns the host's Buffer into a `Uint8Array` of the app's own scope.
     */
    encode = (text: string) => new Uint8Array(host.Buffer.from(text));
  },
  ...appGlobals,
  ...drawingGlobals,
  ...expoGlobals,
  ...graphicsGlobals,
  ...reactGlobals,
  ...timeGlobals,
});

export { emit, setState, start } from './app';
export { hasGesture, moveFinger } from './gestures';
export { tapPush } from './pushes';
export { networkState } from './reactModules';
export { runNext, uptime } from './time';
export { enter, fire, focus, shownViews, touch } from './views';
