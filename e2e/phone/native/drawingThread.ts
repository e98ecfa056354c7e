/*
 * Supplies the globals through which Reanimated and Worklets reach their native side. What the app
 * serialises becomes a tagged Sent record, and sharedValue unwraps such a record with plain into
 * its first value. From then on set either stores a value or steps an animation by timer until it
 * ends or another set replaces it.
 */
import { host } from './host';
import { type Fake, lenient, nothing } from './lenient';
import { later, newId, uptime } from './time';

/*
 * The second thread, which draws animations. Its code doesn't run here; a shared value's animation does, as its end may be
 * what the app waits for. Ten steps a second are enough for that.
 */

type Sent = { readonly isSent: true; readonly kind?: string; readonly value: unknown };
type Animation = {
  current: unknown;
  timestamp: number;
  onStart(animation: Animation, value: unknown, now: number, before: undefined): void;
  onFrame(animation: Animation, now: number): boolean;
  callback?(hasFinished: boolean): void;
};
/** An animation, or the function that makes it. */
type Definition = Animation | ((() => Animation) & { readonly __isAnimationDefinition?: true });

function sharedValue(_host: unknown, { initial }: { readonly initial: unknown }) {
  let value = plain(initial);
  let running: Animation | undefined;

  function set(next: unknown): void {
    const interrupted = running;
    running = undefined;
    // By now running is cleared, so a callback that calls set again doesn't interrupt the same
    // animation twice.
    interrupted?.callback?.(false);
    if (!isAnimation(next)) return void (value = next);
    const animation = typeof next === 'function' ? next() : next;
    running = animation;
    animation.onStart(animation, value, uptime(), undefined);
    const step = () => {
      // A step that is already scheduled isn't cancelled. It compares identities instead, so a
      // replaced animation stops here and can't overwrite the newer value.
      if (running !== animation) return;
      const isOver = animation.onFrame(animation, uptime());
      // Written after onFrame, which therefore still finds the previous frame's time in the
      // animation.
      animation.timestamp = uptime();
      value = animation.current;
      if (!isOver) return void later(step, 100, { isOfApp: true });
      // Cleared before the callback: if that starts the next animation, this one isn't also
      // reported as interrupted.
      running = undefined;
      animation.callback?.(true);
    };
    step();
  }

  return {
    _isReanimatedSharedValue: true,
    get: () => value,
    // An ordinary function is an updater: with 4 stored, set((v) => v + 1) stores 5. One marked as
    // an animation definition is passed on whole, as set calls it to make the animation.
    set: (next: unknown) => set(typeof next === 'function' && !isAnimation(next) ? next(value) : next),
    get value() {
      return value;
    },
    set value(next) {
      set(next);
    },
    // Reanimated changes these lists to make the second thread draw.
    modify: nothing,
    addListener: nothing,
    removeListener: nothing,
  };
}

function isAnimation(next: unknown): next is Definition {
  const { onFrame, __isAnimationDefinition } = (next ?? {}) as Partial<Animation> & { __isAnimationDefinition?: true };
  return Boolean(onFrame ?? __isAnimationDefinition);
}

/**
 * Unwraps nested records: an 'Object' record whose part a is a record of 1 becomes { a: 1 }. Other
 * kinds return their value as it is, and untagged input passes through.
 */
function plain(sent: unknown): unknown {
  const { isSent, kind, value } = (sent ?? {}) as Partial<Sent>;
  if (!isSent) return sent;
  if (Array.isArray(value)) return value.map(plain);
  if (kind !== 'Object') return value;
  return Object.fromEntries(Object.entries(value as object).map(([name, part]) => [name, plain(part)]));
}

const worklets = lenient({
  getStaticFeatureFlag: () => false,
  createShareable: (_host: unknown, initial: unknown) => ({ initial }),
});

export const drawingGlobals = {
  _WORKLET: false,
  _WORKLETS_VERSION_CPP: host.facts.versions.worklets,
  __workletsModuleProxy: new Proxy(worklets, {
    get(known: Fake, name: string) {
      // The kind is the rest of the method's name, so createSerializableObject gives 'Object', the
      // one kind whose parts plain unwraps by name.
      const kind = /^createSerializable(\w+)$/.exec(name)?.[1];
      if (!kind && name !== 'createCustomSerializable') return known[name];
      return (value: unknown = null): Sent => ({ isSent: true, kind, value });
    },
  }),
  _IS_FABRIC: true,
  _REANIMATED_VERSION_CPP: host.facts.versions.reanimated,
  __reanimatedModuleProxy: lenient({
    getStaticFeatureFlag: () => false,
    registerEventHandler: newId,
    subscribeForKeyboardEvents: newId,
  }),
};

// In place of the library's own, which asks the second thread.
Object.defineProperty(globalThis, '__shareableGuestUnpacker', { get: () => sharedValue, set: nothing });
