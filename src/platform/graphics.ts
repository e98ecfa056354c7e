import { GLView } from 'expo-gl';

let answer: Promise<boolean> | undefined;

/**
 * Whether this device can draw the 3D games, tried once on a graphics context of its own. A phone with OpenGL ES 2 gives
 * one that lacks 3D textures, which the scenes need. If the trial itself fails, the device is taken for capable.
 */
export function canDraw3d(): Promise<boolean> {
  answer ??= tryContext().catch(() => true);
  return answer;
}

async function tryContext(): Promise<boolean> {
  const context = await GLView.createContextAsync();
  GLView.destroyContextAsync(context).catch(() => undefined);
  return 'texImage3D' in context;
}
