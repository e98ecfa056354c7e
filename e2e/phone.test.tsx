import type * as Testing from '@testing-library/react-native';
import type { BindParams, Database } from 'sql.js';

import { GAME_SLUGS } from '../service/areas/tournaments/games';
import { startLocalService } from '../tools/localService';
import { signedInRoutes, signedOutRoutes } from './support/everyRoute';

/** What the phone keeps while the app is closed. */
const mockSecrets = new Map<string, string>();
let mockDatabase: Database | undefined;

jest.mock('expo-secure-store/build/ExpoSecureStore', () => ({
  getValueWithKeyAsync: async (key: string) => mockSecrets.get(key) ?? null,
  setValueWithKeyAsync: async (text: string, key: string) => void mockSecrets.set(key, text),
  deleteValueWithKeyAsync: async (key: string) => void mockSecrets.delete(key),
}));
jest.mock('expo-sqlite', () => ({
  async openDatabaseAsync() {
    mockDatabase ??= new (await jest.requireActual('sql.js')()).Database() as Database;
    const db = mockDatabase;
    return {
      runAsync: async (sql: string, values: BindParams) => db.run(sql, values),
      async getAllAsync(sql: string, values: BindParams) {
        const statement = db.prepare(sql, values);
        const rows = [];
        while (statement.step()) rows.push(statement.getAsObject());
        statement.free();
        return rows;
      },
    };
  },
}));
jest.mock('expo-local-authentication', () => ({
  ...jest.requireActual('expo-local-authentication'),
  hasHardwareAsync: async () => true,
  isEnrolledAsync: async () => true,
  supportedAuthenticationTypesAsync: async () => [1],
  authenticateAsync: async () => ({ success: true }),
}));
jest.mock('@react-native-community/netinfo', () => ({
  addEventListener(listener: (state: object) => void) {
    listener({ isConnected: true, isInternetReachable: true, type: 'wifi' });
    return () => undefined;
  },
}));
jest.mock('expo-updates', () => ({ isEnabled: false, useUpdates: () => ({ isUpdatePending: false }) }));
// The harness has no graphics context: the 3D games render all but their scene.
jest.mock('@/play/loop/GameCanvas', () => ({ GameCanvas: () => null }));
// The test harness has no network; the same client's own way out of Node has.
jest.mock('axios', () => jest.requireActual('../node_modules/axios/dist/node/axios.cjs'));

let service: Awaited<ReturnType<typeof startLocalService>>;
beforeAll(async () => {
  service = await startLocalService();
  process.env.BREVANTO_API_ORIGIN = service.origin;
  process.env.RNTL_SKIP_AUTO_CLEANUP = 'true';
  process.env.EXPO_ROUTER_IMPORT_MODE = 'sync';
  // The phone's engine has these, the harness has not.
  globalThis.requestIdleCallback = (run) => Number(setTimeout(run, 0));
  globalThis.cancelIdleCallback = clearTimeout;
});
afterAll(() => {
  // A request that fails after the end plans its next try: that must not keep the test's process.
  jest.useFakeTimers();
  return service.stop();
});

type Drawn = null | string | readonly Drawn[] | { readonly type: string; readonly children: readonly Drawn[] | null };

/** A phone crashes on these, where a browser shows them. */
function strayTexts(node: Drawn): string[] {
  if (typeof node === 'string') return node === '' ? [] : [node];
  if (node === null) return [];
  if (!('type' in node)) return node.flatMap(strayTexts);
  return /Text|TSpan/.test(node.type) ? [] : strayTexts(node.children);
}

/** A process of its own: every module runs anew. */
function startApp(link?: string) {
  jest.resetModules();
  const testing = require('@testing-library/react-native') as typeof Testing;
  const { getMockContext } = require('expo-router/testing-library') as typeof import('expo-router/testing-library');
  const { ExpoRoot, router } = require('expo-router') as typeof import('expo-router');
  const { AppState } = require('react-native') as typeof import('react-native');
  const { stopScoreSync } = require('@/play/attempt/scoreSync') as typeof import('@/play/attempt/scoreSync');
  const { followedLink } = require('@/core/links/followedLink') as typeof import('@/core/links/followedLink');
  // The harness leaves the state open, which the app takes for the background: no clock and no game would run.
  AppState.currentState = 'active';
  if (link) followedLink.note(link);
  testing.configure({ asyncUtilTimeout: 15_000 });
  testing.render(<ExpoRoot context={getMockContext('./src/routes')} location="/" />);
  return {
    ...testing,
    router,
    tree: () => testing.screen.toJSON() as Drawn,
    end() {
      AppState.currentState = 'background';
      // Events that wait for company leave with the app; their timer would outlive the test.
      for (const [, listener] of jest.mocked(AppState.addEventListener).mock.calls)
        testing.act(() => listener('background'));
      testing.cleanup();
      stopScoreSync();
    },
  };
}

/** Opens each route on top of `base` and lets it load. */
async function faultsOf(app: ReturnType<typeof startApp>, base: string, routes: readonly string[]): Promise<string[]> {
  const { screen, act, waitFor, router, tree } = app;
  const faults: string[] = [];
  for (const route of routes) {
    await act(async () => router.dismissTo(base));
    await act(async () => router.push(route));
    await waitFor(() => expect(screen.queryAllByLabelText('Loading')).toEqual([]));
    if (screen.queryByText(/^The app hit an unexpected error/)) throw new Error(`${route} crashed.`);
    faults.push(...strayTexts(tree()).map((text) => `${route}: "${text}"`));
  }
  return faults;
}

test('every signed-out route renders with the modules of a phone, and no text stands outside a Text', async () => {
  const app = startApp();
  await app.screen.findByRole('button', { name: 'Skip' });
  const faults = await faultsOf(app, '/', signedOutRoutes());
  app.end();
  expect(faults).toEqual([]);
}, 300_000);

test('a first start shows the slides and offers biometrics on the way to a link', async () => {
  const { screen, fireEvent, end } = startApp('/user/games/history');
  fireEvent.press(await screen.findByRole('button', { name: 'Skip' }));
  fireEvent.press(await screen.findByRole('button', { name: 'Sign in with email' }));
  fireEvent.changeText(await screen.findByLabelText('Email'), 'ada@brevanto.test');
  fireEvent.changeText(await screen.findByLabelText('Password'), 'Brevanto-demo-1');
  fireEvent.press(screen.getByRole('button', { name: 'Continue' }));
  fireEvent.press(await screen.findByRole('button', { name: 'Enable Biometrics' }));
  await screen.findByText('Biometric authentication enabled successfully!');
  await screen.findAllByText(/My games|Game history/i);
  fireEvent.press(screen.getByRole('tab', { name: 'Home' }));
  await screen.findByRole('button', { name: '₦12,500.00. Go to wallet' });
  expect(mockSecrets.get('qlr_biometric_cred_v1')).toBeTruthy();
  end();
}, 120_000);

// The tests below start from the session that the last one has left on the phone.

test('every signed-in route renders with the modules of a phone, and no text stands outside a Text', async () => {
  const routes = await signedInRoutes(service.origin);
  const app = startApp();
  await app.screen.findByRole('button', { name: /Go to wallet/ });
  const faults = await faultsOf(app, '/user/home', routes);
  app.end();
  expect(faults).toEqual([]);
}, 600_000);

test('every game plays with the modules of a phone, and no text stands outside a Text', async () => {
  const { screen, act, fireEvent, waitFor, router, tree, end } = startApp();
  await screen.findByRole('button', { name: /Go to wallet/ });
  const faults: string[] = [];
  for (const slug of GAME_SLUGS) {
    await act(async () => router.push(`/play?slug=${slug}`));
    const secondsLeft = new Set<string>();
    // The clock starts after the cards and the count; a game that crashes has none.
    await waitFor(
      () => {
        const cards = screen.queryAllByText(/^(Skip|Got it|OK, start the game)$/);
        for (const card of cards) fireEvent.press(card);
        for (const clock of screen.queryAllByText(/^\d?\d:\d\d$/)) secondsLeft.add(clock.children.join(''));
        if (screen.queryByText(/^Something went wrong loading this round/)) throw new Error(`${slug} crashed.`);
        expect(secondsLeft.size).toBeGreaterThan(2);
      },
      { timeout: 60_000, interval: 200, onTimeout: () => new Error(`${slug} does not play.`) },
    );
    faults.push(...strayTexts(tree()).map((text) => `${slug}: "${text}"`));
    await act(async () => router.dismissTo('/user/home'));
  }
  end();
  expect(faults).toEqual([]);
}, 900_000);

test('the next start opens Home, also without the service', async () => {
  await service.stop();
  const again = startApp();
  await again.screen.findByRole('button', { name: /Go to wallet/ });
  again.end();
}, 60_000);
