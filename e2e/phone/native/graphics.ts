/*
 * Gives the app a WebGL context whose calls draw nothing. The prototype takes its constants and
 * method names from `host.facts.graphics`, and a few fixed answers go on top. `newGraphics` makes
 * one context, files it in `contexts` under a fresh id and returns that id, by which the app finds
 * it again through `__EXGLContexts`.
 */
import { host } from './host';
import { nothing } from './lenient';
import { newId } from './time';

/** Graphics that draw nothing, with the names, the numbers and the gaps of the real ones. */
const { numbers, methods, missing } = host.facts.graphics;
/**
 * Returns a new class at every call, so that `instanceof` can tell a context from the other
 * graphics objects.
 */
const emptyClass = () => function Any() {} as unknown as new () => object;
const GraphicsObject = emptyClass();
const Context = emptyClass();
const contexts: Record<number, object> = {};

export const graphicsGlobals = {
  WebGLRenderingContext: GraphicsObject,
  WebGLObject: GraphicsObject,
  WebGL2RenderingContext: Context,
  __EXGLContexts: contexts,
};

const unimplemented = (name: string) => () => {
  throw new Error(`EXGL: ${name}() isn't implemented yet!`);
};

// Later entries win: a name in both `methods` and `missing` throws, and the fixed answers below
// replace either kind.
Object.assign(Context.prototype, numbers, {
  ...Object.fromEntries(
    methods.map((name) => [name, name.startsWith('create') ? () => new GraphicsObject() : nothing]),
  ),
  ...Object.fromEntries(missing.map((name) => [name, unimplemented(name)])),
  getContextAttributes: () => ({ alpha: true, depth: true, stencil: true, antialias: false }),
  getExtension: () => null,
  getProgramParameter: (_program: object, name: number) => (name === numbers.LINK_STATUS ? true : 0),
  getShaderPrecisionFormat: () => ({ rangeMin: 127, rangeMax: 127, precision: 23 }),
  getParameter(name: number) {
    if (name === numbers.VERSION) return 'OpenGL ES 3.2';
    if (name === numbers.SHADING_LANGUAGE_VERSION) return 'OpenGL ES GLSL ES 3.20';
    if (name === numbers.VIEWPORT || name === numbers.SCISSOR_BOX) return new Int32Array([0, 0, 720, 1280]);
    return name === numbers.MAX_TEXTURE_SIZE ? 4096 : 16;
  },
});

export function newGraphics(): number {
  const contextId = newId();
  const { width, height } = host.device;
  // Two pixels for each unit of the window, in line with the scale of 2 that `DeviceInfo` reports:
  // a width of 360 gives a buffer of 720.
  const size = { drawingBufferWidth: 2 * width, drawingBufferHeight: 2 * height };
  contexts[contextId] = Object.assign(new Context(), { contextId, ...size, supportsWebGL2: true });
  return contextId;
}
