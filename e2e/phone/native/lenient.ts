export type Fake = Record<string | symbol, unknown>;

export const nothing = () => undefined;
export const answer = (value?: unknown) => async () => value;

/** An object with some known properties. Any other call answers nothing, and any other class is empty. */
export function lenient(known: object = {}): Fake {
  return new Proxy(known as Fake, {
    get(target, name) {
      if (name in target || typeof name !== 'string' || name === 'then' || name === 'toJSON') return target[name];
      const isClass = /^[A-Z]/.test(name);
      target[name] = isClass ? class extends SharedObject {} : name.endsWith('Async') ? answer() : nothing;
      return target[name];
    },
  });
}

type Listener = { readonly name: string; readonly run: (...given: unknown[]) => void };

export class EventEmitter {
  listeners: readonly Listener[] = [];

  addListener(name: string, run: Listener['run']) {
    const listener = { name, run };
    this.listeners = [...this.listeners, listener];
    return { remove: () => void (this.listeners = this.listeners.filter((other) => other !== listener)) };
  }

  emit(name: string, ...given: unknown[]): void {
    for (const listener of this.listeners) if (listener.name === name) listener.run(...given);
  }
}

/** An object that the app uses and that lives on the native side. */
export class SharedObject extends EventEmitter {
  release(): void {}
}
