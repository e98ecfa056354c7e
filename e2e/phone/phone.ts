import { createHash, randomUUID } from 'node:crypto';
import { setImmediate as nextTask } from 'node:timers/promises';
import vm from 'node:vm';

import { buildSync } from 'esbuild';
import initSqlJs, { type Database, type SqlValue } from 'sql.js';

import config from '../../app.config';
import { settingsFor } from '../../tools/localService';
import type { ServiceControl } from '../support/serviceControl';
import type { Device, Host, Owner, Push, Storage, Thrown } from './native/host';
import type * as NativeSide from './native/main';
import type { View } from './native/views';
import { nativeFacts } from './nativeFacts';
import { Network } from './network';

type Native = typeof NativeSide;
type Found = { readonly view: View; readonly path: readonly View[] };
type Name = string | RegExp;
type Filled = readonly [field: Name, text: string];

/** How long the phone's owner looks for something before they give up, on the phone's clock. */
const PATIENCE_MS = 15_000;

/**
 * A phone with the app's Android bundle on it: the real script, on a faked native side (native/) and against the local
 * service. Its time passes only in `wait` and while something is looked for. It has no layout, no pictures and no drawing
 * thread, and Node runs the script in place of the phone's engine.
 */
export class Phone {
  /** What the app threw and nothing caught, what crashed a screen, and what it logged as an error, once each. */
  readonly errors: string[] = [];
  /** What the app has asked of the phone and its owner, oldest first: a permission, a fingerprint, a sound. */
  readonly asked: { readonly what: string; readonly details: unknown }[] = [];
  readonly owner: Owner = { biometrics: 'none', picks: [], update: null, updateTakesMs: 1000 };
  readonly #program: vm.Script;
  readonly #service: ServiceControl;
  readonly #databases = new Map<string, Database>();
  readonly #storage: Storage = { secrets: new Map(), files: new Map(), downloadedUpdate: null };
  readonly #device: Device = { width: 360, height: 780, isOnline: true, state: 'active', link: null, push: null };
  #native!: Native;
  #network = new Network(this.#device);
  #startedAt = 0;
  /** How far the service's clock was put forward. */
  #ahead = 0;

  constructor(program: vm.Script, service: ServiceControl) {
    this.#program = program;
    this.#service = service;
  }

  /** Starts the app, or kills it and starts it again with what it has stored; by a link or a push, if one is given. */
  async start(by?: string | Push): Promise<void> {
    this.#network.end();
    this.#network = new Network(this.#device);
    const [link, push] = typeof by === 'string' ? [addressOf(by), null] : [null, by ?? null];
    Object.assign(this.#device, { state: 'active', link, push });
    this.#startedAt = Math.max(Date.now(), this.#native ? this.#now() : 0);
    const { Database: AnyDatabase } = await initSqlJs();
    const context = vm.createContext({ host: this.#host(() => new AnyDatabase()) }) as { native: Native };
    nativeSide ??= bundleNativeSide();
    nativeSide.runInContext(context);
    this.#native = context.native;
    this.#program.runInContext(context);
    this.#native.start();
    await this.wait(3000);
  }

  /** The service's time passes with the phone's. */
  async wait(ms: number): Promise<void> {
    const native = this.#native;
    for (let left = ms; left > 0; left -= 1000) {
      const until = native.uptime() + Math.min(left, 1000);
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
    this.#native.emit('url', { url: addressOf(link) });
    if (this.#device.state !== 'active') await this.send('active');
    await this.wait(3000);
  }

  /** The player taps a push while the app runs. */
  async tap(push: Push): Promise<void> {
    this.#native.tapPush(push);
    if (this.#device.state !== 'active') await this.send('active');
    await this.wait(3000);
  }

  /** Presses what has this text or name, as soon as it is there. */
  async press(name: Name): Promise<void> {
    this.#native.fire(await this.#pressable(name), 'topClick');
    await this.wait(500);
  }

  /** Fills fields, named by their labels, within one frame, as a password manager does. */
  async type(...entries: Filled[]): Promise<void> {
    const native = this.#native;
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
    const native = this.#native;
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
    const native = this.#native;
    const { view } = await this.#find('a view with a gesture', ({ view }) => native.hasGesture(view));
    for (const [x, y] of points)
      for (const isDown of [true, false]) {
        native.moveFinger(view, isDown, x, y);
        await nextTask();
      }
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

  /** The system's Back. */
  async back(): Promise<void> {
    const dialog = this.#visible().find(({ view }) => isDialog(view))?.view;
    if (dialog) this.#native.fire(dialog, 'topRequestClose');
    else this.#native.emit('hardwareBackPress');
    await this.wait(1000);
  }

  async send(event: 'background' | 'active' | 'offline' | 'online'): Promise<void> {
    const native = this.#native;
    if (event === 'background' || event === 'active') native.setState(event);
    else {
      this.#device.isOnline = event === 'online';
      if (event === 'offline') this.#network.cut();
      native.emit('netInfo.networkStatusDidChange', native.networkState());
    }
    await this.wait(500);
  }

  /** Signs in as the demo account, whose e-mail and password come from a password manager, and waits for this text. */
  async signIn(next = 'Go to wallet'): Promise<void> {
    const { email, password } = await this.#service.demoAccount();
    if (this.texts().includes('Skip')) await this.press('Skip');
    await this.press('Sign in with Email');
    await this.type(['Email', email], ['Password', password]);
    await this.press('Continue');
    await this.see(next);
  }

  #now = () => this.#startedAt + this.#native.uptime();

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
    walk(this.#native.shownViews(), []);
    const dialog = all.findLast(({ view }) => isDialog(view))?.view;
    return dialog ? all.filter(({ path }) => path.includes(dialog)) : all;
  }

  #host(newDatabase: () => Database): Host {
    const settings = { ...settingsFor(this.#service.origin)(this.#service.origin), PUSH_PROJECT_ID: 'any-project' };
    return {
      Buffer,
      createHash,
      randomUUID,
      queueMicrotask,
      facts: nativeFacts,
      config: { ...config, extra: { settings: { ...config.extra?.settings, ...settings } } },
      network: this.#network,
      startedAt: this.#startedAt,
      device: this.#device,
      owner: this.owner,
      storage: this.#storage,
      openDatabase: (path) => {
        const database = this.#databases.get(path) ?? newDatabase();
        this.#databases.set(path, database);
        return (source, values) => query(database, source, values as SqlValue[]);
      },
      asked: (what, details) => void this.asked.push({ what, details }),
      failed: (error) => {
        const text = describe(error);
        if (!this.errors.includes(text)) this.errors.push(text);
      },
    };
  }
}

let nativeSide: vm.Script | undefined;

function bundleNativeSide(): vm.Script {
  const { outputFiles } = buildSync({
    entryPoints: ['e2e/phone/native/main.ts'],
    bundle: true,
    write: false,
    format: 'iife',
    globalName: 'native',
  });
  return new vm.Script(outputFiles[0]?.text ?? '', { filename: 'native' });
}

const addressOf = (link: string) => (link.startsWith('/') ? `${config.scheme}:/${link}` : link);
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
  const statement = database.prepare(source, values);
  const rows: SqlValue[][] = [];
  while (statement.step()) rows.push(statement.get());
  const names = statement.getColumnNames();
  statement.free();
  return { names, rows };
}
