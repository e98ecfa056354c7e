import { host } from './host';
import { after, guarded, later } from './time';

type Modules = {
  RCTDeviceEventEmitter(): { emit(event: string, data: unknown): void };
  AppRegistry(): { runApplication(name: string, start: object): void };
};

/** What the app lets the native side call. */
const callable: Partial<Modules> = {};

export const appGlobals = {
  RN$Bridgeless: true,
  RN$registerCallableModule: (name: string, load: () => unknown) => void Object.assign(callable, { [name]: load }),
};

export const start = () =>
  guarded(() =>
    callable
      .AppRegistry?.()
      .runApplication('main', { rootTag: 11, initialProps: {}, fabric: true, concurrentRoot: true }),
  );

export const emit = (event: string, data?: unknown) =>
  guarded(() => callable.RCTDeviceEventEmitter?.().emit(event, data));

export function setState(state: 'active' | 'background'): void {
  host.device.state = state;
  emit('appStateDidChange', { app_state: state });
}

/** Another app or a dialog of the system covers this one, and its result arrives before this one is active again. */
export async function elsewhere(what: string, details?: unknown): Promise<void> {
  host.asked(what, details);
  setState('background');
  await after(1000);
  later(() => setState('active'), 20);
}
