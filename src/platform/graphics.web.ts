let answer: boolean | undefined;

/** A browser's graphics context is of version 2 or there is none that the 3D games can draw on. */
export async function canDraw3d(): Promise<boolean> {
  answer ??= tryContext();
  return answer;
}

function tryContext(): boolean {
  const context = document.createElement('canvas').getContext('webgl2');
  // A browser keeps only so many contexts, and would take one from a game.
  context?.getExtension('WEBGL_lose_context')?.loseContext();
  return context !== null;
}

/** A browser needs no view to try. */
export const GraphicsTrial = () => null;
