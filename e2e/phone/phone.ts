import { createHash, randomUUID } from 'node:crypto';
import { readFileSync } from 'node:fs';
import { setImmediate as nextTask } from 'node:timers/promises';
import vm from 'node:vm';

import initSqlJs, { type Database, type SqlValue } from 'sql.js';

import config from '../../app.config';
import { settingsFor } from '../../tools/localService';
import type { ServiceControl } from '../support/serviceControl';
import { nativeFacts } from './nativeFacts';
import { Network } from './network';

export type View = {
  readonly tag: number;
  readonly name: string;
  readonly props: {
    readonly text?: string;
    readonly accessibilityLabel?: string;
    readonly accessibilityState?: { readonly disabled?: boolean };
    readonly 'aria-label'?: string;
    readonly [name: string]: unknown;
  };
  readonly children: readonly View[];
};
type Found = { readonly view: View; readonly path: readonly View[] };
type Name = string | RegExp;
type Filled = readonly [field: Name, text: string];
type Push = { readonly id?: string; readonly title?: string; readonly body?: string; readonly data?: object };
type Event = 'background' | 'active' | 'offline' | 'online' | 'rotate' | 'dark' | 'light';

/** What native.js hands back: the phone's side of a running app. */
type Native = {
  now(): number;
  /** Runs the next timer that is due by then, or lets the time pass when there is none. */
  runNext(until: number): boolean;
  start(): void;
  emit(event: string, data?: unknown): void;
  views(): View[];
  layOut(): void;
  fire(view: View, event: string, data?: object): void;
  touch(view: View): void;
  focus(view: View): void;
  enter(): boolean;
  hasGesture(view: View): boolean;
  finger(view: View, type: number, x: number, y: number): void;
  arrive(push: Push): void;
  tap(push: Push): void;
  network(): object;
  sizes(): object;
};

/** How long the phone's owner looks for something before they give up, on the phone's clock. */
const PATIENCE_MS = 15_000;

/**
 * A phone with the app's Android bundle on it: the real script, on the faked native side of native.js and against the local
 * service. Its time passes only in `wait` and while something is looked for. It has no layout, no pictures and no
 * drawing thread, and Node runs the script in place of the phone's engine.
 */
export class Phone {
  /** What the app threw and nothing caught, what crashed a screen, and what it logged as an error. */
  readonly errors: string[] = [];
  /** What the app has asked of the phone and its owner, oldest first: to copy, share, play or open something. */
  readonly asked: { readonly what: string; readonly details: unknown }[] = [];
  /** What the phone's owner has set up, and does when the app asks. */
  readonly owner = {
    /** Whether they allow what the app next asks for. */
    allows: true,
    permissions: {} as Record<'pushes' | 'camera', { allows?: boolean; refusals?: number }>,
    /** "none" is a phone without a sensor. Any other word is the error with which a prompt ends. */
    biometrics: 'none' as 'none' | 'not_enrolled' | 'match' | 'user_cancel' | 'lockout' | 'not_available',
    /** What they choose in the library, with the camera or among the documents. With nothing they cancel. */
    picks: [] as object[],
    pushToken: 'device-token-1',
    /** What Google gives when they choose their account. */
    googleToken: null as string | null,
    /** The newest over-the-air update. Without one such updates are off. It counts from the next start. */
    update: null as string | null,
    updateTakesMs: 1000,
  };
  readonly #program: vm.Script;
  readonly #service: ServiceControl;
  readonly #databases = new Map<string, Database>();
  readonly #storage = {
    secrets: new Map<string, string>(),
    files: new Map<string, Buffer>(),
    folders: new Set<string>(),
    update: null,
    nextUpdate: null,
  };
  readonly #device = {
    width: 360,
    height: 780,
    fontScale: 1,
    isOnline: true,
    isDark: false,
    state: 'active' as 'active' | 'background' | 'left',
    link: null as string | null,
    push: null as Push | null,
  };
  #native: Native | undefined;
  #network = new Network(this.#device);
  #startedAt = 0;
  /** How far the service's clock was put forward. */
  #ahead = 0;

  constructor(program: vm.Script, service: ServiceControl) {
    this.#program = program;
    this.#service = service;
  }

  /** Starts the app, or kills it and starts it again with what it has stored; by a link or a push, if one is given. */
  async start(by: string | Push | null = null): Promise<void> {
    this.#network.end();
    this.#network = new Network(this.#device);
    const link = typeof by === 'string' ? addressOf(by) : null;
    const push = by && typeof by === 'object' ? withId(by) : null;
    Object.assign(this.#device, { state: 'active', link, push });
    this.#startedAt = Math.max(Date.now(), this.#now());
    const { Database: AnyDatabase } = await initSqlJs();
    const context = vm.createContext({}) as { startNative(host: object): Native };
    vm.runInContext(readFileSync('e2e/phone/native.js', 'utf8'), context);
    const native = context.startNative(this.#host((path) => this.#databases.get(path) ?? new AnyDatabase()));
    this.#native = native;
    this.#program.runInContext(context);
    native.start();
    await this.wait(3000);
  }

  /** The service's time passes with the phone's. */
  async wait(ms: number): Promise<void> {
    const native = this.#running();
    for (let left = ms; left > 0; left -= 1000) {
      const until = native.now() + Math.min(left, 1000);
      do {
        await nextTask();
        await this.#network.settle();
      } while (native.runNext(until));
      const ahead = this.#now() - Date.now() - this.#ahead;
      if (ahead < 100) continue;
      this.#ahead += ahead;
      await this.#service.forward(ahead / 1000);
    }
  }

  /** Follows a link into the app: "/user/wallet". From the background, the link arrives before the app is active. */
  async open(link: string): Promise<void> {
    this.#running().emit('url', { url: addressOf(link) });
    if (this.#device.state !== 'active') await this.send('active');
    await this.wait(3000);
  }

  /** A push arrives. The app hears of it only in the foreground. */
  async receive(push: Push): Promise<void> {
    if (this.#device.state === 'active') this.#running().arrive(withId(push));
    await this.wait(1000);
  }

  /** The player taps a push while the app runs. */
  async tap(push: Push): Promise<void> {
    this.#running().tap(withId(push));
    if (this.#device.state !== 'active') await this.send('active');
    await this.wait(3000);
  }

  /** Presses what has this text or name, as soon as it is there. */
  async press(name: Name): Promise<void> {
    this.#running().fire(await this.#pressable(name), 'topClick');
    await this.wait(500);
  }

  /** Fills fields, named by their labels, within one frame, as a password manager does. */
  async type(...entries: Filled[]): Promise<void> {
    const native = this.#running();
    const changes: [View, string][] = [];
    for (const [field, text] of entries) changes.push([await this.#field(field), text]);
    const last = changes.at(-1);
    if (last) native.focus(last[0]);
    for (const [view, text] of changes) changeText(native, view, text);
    await this.wait(500);
  }

  /**
   * What a busy script finds waiting, in one task: touches and changed texts that came one after another while it
   * couldn't render. All were aimed at what the screen showed before the first. "⏎" is the keyboard's Enter.
   */
  async together(...events: (Name | Filled)[]): Promise<void> {
    const native = this.#running();
    const due: (() => void)[] = [];
    for (const event of events) {
      if (event === '⏎') due.push(() => native.enter());
      else if (typeof event === 'string' || event instanceof RegExp) {
        const view = await this.#pressable(event);
        due.push(() => native.touch(view));
      } else {
        const view = await this.#field(event[0]);
        due.push(() => changeText(native, view, event[1]));
      }
    }
    for (const run of due) run();
    await this.wait(500);
  }

  /** Quick taps on the newest view with a gesture. All wait while the script is busy, and none waits for a render. */
  async taps(...points: (readonly [x: number, y: number])[]): Promise<void> {
    const native = this.#running();
    const { view } = await this.#find('a view with a gesture', ({ view }) => native.hasGesture(view));
    for (const [x, y] of points)
      for (const type of [1, 3]) {
        native.finger(view, type, x, y);
        await nextTask();
      }
    await this.wait(500);
  }

  /** The Enter of the keyboard, in the field that has the focus. */
  async enter(): Promise<void> {
    if (!this.#running().enter()) throw new Error('No field has the focus.');
    await this.wait(500);
  }

  /** What a field holds. */
  async valueOf(field: Name): Promise<string> {
    return (await this.#field(field)).props.text ?? '';
  }

  /** The texts on the screen that is in front, without icons. */
  texts(): string[] {
    return this.#visible().flatMap(({ view: { name, props } }) =>
      name === 'RCTRawText' && props.text && /[\p{L}\p{N}\p{P}\p{S}]/u.test(props.text) ? [props.text] : [],
    );
  }

  /** The names of all that can be pressed or typed into on the screen in front. */
  names(): string[] {
    return this.#visible().flatMap(({ view }) =>
      view.props.onClick || view.name === 'AndroidTextInput' ? (nameOf(view) ?? []) : [],
    );
  }

  /** Waits until the screen in front shows this text. */
  async see(text: string): Promise<void> {
    await this.#find(`"${text}"`, ({ view }) => nameOf(view)?.includes(text) ?? false);
  }

  /** Puts a file on the phone, such as one that the owner then picks. */
  put(uri: string, bytes: Buffer): void {
    this.#storage.files.set(uri, Buffer.from(bytes));
  }

  /** The system's Back. Answers whether the app is still open. */
  async back(): Promise<boolean> {
    const dialog = this.#visible().find(({ view }) => isDialog(view))?.view;
    if (dialog) this.#running().fire(dialog, 'topRequestClose');
    else this.#running().emit('hardwareBackPress');
    await this.wait(1000);
    return this.#device.state !== 'left';
  }

  async send(event: Event): Promise<void> {
    const device = this.#device;
    const native = this.#running();
    if (event === 'background' || event === 'active') {
      device.state = event;
      native.emit('appStateDidChange', { app_state: event });
    } else if (event === 'offline' || event === 'online') {
      device.isOnline = event === 'online';
      if (!device.isOnline) this.#network.cut();
      native.emit('netInfo.networkStatusDidChange', native.network());
    } else if (event === 'rotate') {
      [device.width, device.height] = [device.height, device.width];
      native.emit('didUpdateDimensions', native.sizes());
      native.layOut();
    } else {
      device.isDark = event === 'dark';
      native.emit('appearanceChanged', { colorScheme: event });
    }
    await this.wait(500);
  }

  /** Signs in on the screen, as the demo account unless another is given. */
  async signIn(account?: { readonly email: string; readonly password: string }): Promise<void> {
    const { email, password } = account ?? (await this.#service.demoAccount());
    if (this.texts().includes('Skip')) await this.press('Skip');
    await this.press('Sign in with Email');
    await this.type(['Email', email]);
    await this.type(['Password', password]);
    await this.press('Continue');
    await this.see('Go to wallet');
  }

  #running(): Native {
    if (!this.#native) throw new Error('The app was not started.');
    return this.#native;
  }

  #now = () => this.#startedAt + (this.#native?.now() ?? 0);

  async #pressable(name: Name): Promise<View> {
    const { path } = await this.#find(
      `"${name}" to press`,
      ({ view, path }) => isNamed(view, name) && path.some(canPress),
    );
    return path.findLast(canPress) as View;
  }

  async #field(name: Name): Promise<View> {
    const isIt = ({ view }: Found) => view.name === 'AndroidTextInput' && isNamed(view, name);
    return (await this.#find(`field "${name}"`, isIt)).view;
  }

  async #find(what: string, test: (found: Found) => boolean): Promise<Found> {
    for (let waited = 0; waited < PATIENCE_MS; waited += 100) {
      const found = this.#visible().findLast(test);
      if (found) return found;
      await this.wait(100);
    }
    throw new Error(`There is no ${what} on the screen: ${this.texts().join(' | ')}`);
  }

  /** The views that a screen reader would find: neither those of screens below nor those behind an open dialog. */
  #visible(): Found[] {
    const all: Found[] = [];
    const walk = (views: readonly View[], above: readonly View[]) => {
      for (const view of views) {
        if (isHidden(view)) continue;
        const path = [...above, view];
        all.push({ view, path });
        walk(view.name === 'RNSScreenStack' ? view.children.slice(-1) : view.children, path);
      }
    };
    walk(this.#running().views(), []);
    const dialog = all.findLast(({ view }) => isDialog(view))?.view;
    return dialog ? all.filter(({ path }) => path.includes(dialog)) : all;
  }

  /** What the faked native side needs of this computer. */
  #host(open: (path: string) => Database) {
    const settings = { ...settingsFor(this.#service.origin)(this.#service.origin), PUSH_PROJECT_ID: 'any-project' };
    return {
      ...nativeFacts,
      startedAt: this.#startedAt,
      config: { ...config, extra: { settings: { ...config.extra?.settings, ...settings } } },
      phone: this.#device,
      owner: this.owner,
      storage: this.#storage,
      network: this.#network,
      asked: (what: string, details: unknown) => void this.asked.push({ what, details }),
      failed: (error: Thrown) => void this.errors.push(describe(error)),
      md5: (bytes: Buffer) => createHash('md5').update(bytes).digest('hex'),
      joined: (parts: Buffer[]) => Buffer.concat(parts),
      uuid: () => randomUUID(),
      bytes: (text: string) => Buffer.from(text),
      text: (bytes: Uint8Array) => Buffer.from(bytes).toString(),
      microtask: (job: () => void) => queueMicrotask(job),
      openDatabase: (path: string) => {
        const database = open(path);
        this.#databases.set(path, database);
        return (source: string, values: SqlValue[] = []) => query(database, source, values);
      },
    };
  }
}

type Thrown = {
  readonly message?: string;
  readonly stack?: string | readonly { readonly methodName: string; readonly lineNumber: number }[];
};

const addressOf = (link: string) => (link.startsWith('/') ? `${config.scheme}:/${link}` : link);
const withId = (push: Push): Push => ({ id: randomUUID(), ...push });
const changeText = (native: Native, view: View, text: string) =>
  native.fire(view, 'topChange', { text, eventCount: 1, target: view.tag });
const nameOf = ({ name, props }: View) =>
  name === 'RCTRawText' ? props.text : (props.accessibilityLabel ?? props['aria-label']);
const isNamed = (view: View, name: Name) =>
  typeof name === 'string' ? nameOf(view) === name : name.test(nameOf(view) ?? '');
const canPress = ({ props }: View) => Boolean(props.onClick) && !props.accessibilityState?.disabled;
const isDialog = ({ name, children }: View) => name === 'RCTModalHostView' && children.length > 0;
const isHidden = ({ props }: View) =>
  props.display === 'none' || props.activityState === 0 || props.importantForAccessibility === 'no-hide-descendants';

function describe(error: Thrown): string {
  const [message] = String(error.message ?? error).split('\n\nThis error is located at');
  const frames =
    typeof error.stack === 'string'
      ? error.stack.split('\n').slice(1)
      : (error.stack ?? []).map(({ methodName, lineNumber }) => `    at ${methodName} (line ${lineNumber})`);
  return [message, ...frames.slice(0, 5)].join('\n');
}

function query(database: Database, source: string, values: SqlValue[]) {
  const rows: SqlValue[][] = [];
  if (values.length === 0 && !/^\s*select/i.test(source)) {
    database.exec(source);
    return { names: [], rows };
  }
  const statement = database.prepare(source, values);
  while (statement.step()) rows.push(statement.get());
  const names = statement.getColumnNames();
  statement.free();
  return { names, rows };
}
