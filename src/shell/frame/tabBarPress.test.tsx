import { router, useNavigationContainerRef } from 'expo-router';
import Tabs from 'expo-router/js-tabs';
import { act, renderRouter } from 'expo-router/testing-library';
import { useEffect } from 'react';

import { AppStack } from './AppStack';
import {
  openBarTab,
  registerRootStateGetter,
  registerTabsNavigation,
  stacksToReset,
  tabHistoryRouter,
  withLiveStacks,
} from './tabBarPress';

const page = () => null;
const stackFrom = (anchor: string) => ({
  unstable_settings: { anchor, initialRouteName: anchor },
  default: () => <AppStack screenOptions={{ headerShown: false }} />,
});

let loads: string[] = [];
/** A tab's first screen, which loads when it mounts. */
const first = (tab: string) => () => {
  useEffect(() => void loads.push(tab), []);
  return null;
};

function TestTabs() {
  const container = useNavigationContainerRef();
  useEffect(() => registerRootStateGetter(() => container.getRootState()), [container]);
  return (
    <Tabs
      backBehavior="history"
      UNSTABLE_router={tabHistoryRouter}
      screenListeners={({ navigation }) => {
        registerTabsNavigation(navigation);
        return {
          state: ({ data }) =>
            stacksToReset(withLiveStacks(data.state)).forEach((action) => navigation.dispatch(action)),
        };
      }}
    >
      <Tabs.Screen name="home" />
      <Tabs.Screen name="tournaments" />
      <Tabs.Screen name="wallet" />
      <Tabs.Screen name="account" />
    </Tabs>
  );
}

let app: ReturnType<typeof renderRouter>;

function open(initialUrl: string) {
  loads = [];
  app = renderRouter(
    {
      _layout: { default: TestTabs, unstable_settings: { anchor: 'home', initialRouteName: 'home' } },
      home: first('home'),
      transactions: first('transactions'),
      'join/[code]': page,
      'tournaments/_layout': stackFrom('index'),
      'tournaments/index': first('tournaments'),
      'tournaments/detail': page,
      'wallet/_layout': stackFrom('index'),
      'wallet/index': first('wallet'),
      'wallet/deposit': page,
      'account/_layout': stackFrom('index'),
      'account/index': page,
      'account/edit': page,
      'messages/_layout': stackFrom('index'),
      'messages/index': first('messages'),
      'messages/chat': page,
      'security/_layout': stackFrom('index'),
      'security/index': page,
      'security/pin': page,
      'settings/_layout': stackFrom('display'),
      'settings/display': page,
      'settings/alerts': page,
      'support/_layout': stackFrom('tickets'),
      'support/index': page,
      'support/tickets': page,
    },
    { initialUrl },
  );
}

const go = (move: () => void) => {
  act(move);
  return app.getPathname();
};
const press = (tab: string) => go(() => openBarTab(tab));
const back = () => go(() => router.back());
/** Every screen that Back walks through, down to the last. */
function wayBack(): string[] {
  const paths: string[] = [];
  while (router.canGoBack()) paths.push(back());
  return paths;
}

afterEach(() => {
  registerTabsNavigation(null);
  registerRootStateGetter(null);
});

test("back from a deep link goes to the tab's first screen, then to Home", () => {
  open('/wallet/deposit');
  expect(back()).toBe('/wallet');
  expect(back()).toBe('/home');
  expect(router.canGoBack()).toBe(false);
});

test('a pressed tab shows its first screen, and back goes straight to Home', () => {
  open('/home');
  expect(press('tournaments')).toBe('/tournaments');
  expect(go(() => router.push('/tournaments/detail'))).toBe('/tournaments/detail');
  expect(press('wallet')).toBe('/wallet');
  expect(go(() => router.push('/wallet/deposit'))).toBe('/wallet/deposit');
  expect(press('wallet')).toBe('/wallet');
  expect(press('tournaments')).toBe('/tournaments');
  expect(back()).toBe('/home');
});

test('a tab that was left without a tab press is reset too', () => {
  open('/tournaments/detail');
  expect(press('home')).toBe('/home');
  expect(go(() => router.navigate('/tournaments'))).toBe('/tournaments');
  expect(go(() => router.push('/transactions'))).toBe('/transactions');
  expect(back()).toBe('/tournaments');
});

const TABS = [
  '/tournaments',
  '/wallet',
  '/account',
  '/messages',
  '/security',
  '/settings/display',
  '/support/tickets',
  '/transactions',
];

describe.each([
  ['for the first time', []],
  ['after every tab has been open', TABS],
])('a screen that opens in another tab %s', (_, visited) => {
  const add = '/wallet/deposit';
  test.each([
    ['the wallet beneath a deposit', '/tournaments/detail', add, ['/wallet', '/tournaments/detail', '/tournaments']],
    ['the list beneath a chat', '/transactions', '/messages/chat', ['/messages', '/transactions']],
    ['the sender beneath a profile form', add, '/account/edit', [add, '/wallet']],
    ['the sender beneath a tournament', '/messages/chat', '/tournaments/detail', ['/messages/chat', '/messages']],
    ['the sender beneath a setting', '/account', '/settings/alerts', ['/account']],
    ['the sender beneath a security screen', '/account', '/security/pin', ['/account']],
    ['the sender beneath the tickets', '/account', '/support/tickets', ['/account']],
  ])('has %s', (_name, sender, target, trail) => {
    open('/home');
    for (const tab of visited) go(() => router.push(tab));
    press('home');
    const [, tab = ''] = sender.split('/');
    if (['tournaments', 'wallet', 'account'].includes(tab)) press(tab);
    if (app.getPathname() !== sender) go(() => router.push(sender));
    expect(go(() => router.push(target))).toBe(target);
    expect(wayBack()).toEqual([...trail, '/home']);
  });

  test('has its own first screen beneath it when the sender asks for it', () => {
    open('/home');
    for (const tab of visited) go(() => router.push(tab));
    press('wallet');
    expect(go(() => router.push('/security/pin', { withAnchor: true }))).toBe('/security/pin');
    expect(wayBack()).toEqual(['/security', '/wallet', '/home']);
  });

  test('takes the place of the sender after a replace', () => {
    open('/home');
    for (const tab of visited) go(() => router.push(tab));
    press('home');
    go(() => router.push('/join/abcd'));
    expect(go(() => router.replace('/tournaments/detail'))).toBe('/tournaments/detail');
    // The sender's screen goes, and those beneath it stay.
    press('account');
    go(() => router.push('/account/edit'));
    expect(go(() => router.replace('/wallet/deposit'))).toBe('/wallet/deposit');
    expect(wayBack()).toEqual(['/wallet', '/account', '/home']);
  });
});

test('a screen of the wallet opens after Back has left the wallet', () => {
  open('/home');
  press('wallet');
  back();
  expect(go(() => router.push('/wallet/deposit'))).toBe('/wallet/deposit');
  expect(wayBack()).toEqual(['/wallet', '/home']);
});

test('a chat that opens together with the tabs, as after a sign-in, has the list beneath it', () => {
  app = renderRouter(
    {
      _layout: () => <AppStack />,
      login: page,
      '(frame)/_layout': { default: TestTabs, unstable_settings: { anchor: 'home', initialRouteName: 'home' } },
      '(frame)/home': page,
      '(frame)/tournaments': page,
      '(frame)/wallet': page,
      '(frame)/account': page,
      '(frame)/messages/_layout': stackFrom('index'),
      '(frame)/messages/index': page,
      '(frame)/messages/chat': page,
    },
    { initialUrl: '/login' },
  );
  expect(go(() => router.replace('/messages/chat'))).toBe('/messages/chat');
  expect(wayBack()).toEqual(['/messages', '/home']);
});

test('Back first walks the screens that the player left in the tab', () => {
  open('/home');
  press('tournaments');
  go(() => router.push('/tournaments/detail'));
  go(() => router.push('/messages/chat'));
  go(() => router.push('/tournaments'));
  expect(wayBack()).toEqual(['/tournaments/detail', '/tournaments', '/messages/chat', '/messages', '/home']);
});

test('the account hub, which the player has passed, does not come between a form and its sender', () => {
  open('/home');
  press('account');
  go(() => router.push('/wallet/deposit'));
  go(() => router.push('/account/edit'));
  expect(wayBack()).toEqual(['/wallet/deposit', '/wallet', '/home']);
});

test('Back from an invite leads to the list where its code was typed', () => {
  open('/home');
  press('tournaments');
  go(() => router.push('/join/abcd'));
  go(() => router.replace('/tournaments/detail'));
  expect(wayBack()).toEqual(['/tournaments', '/home']);
});

test('a hidden tab loads on every visit, and a tab of the bar once', () => {
  open('/home');
  for (let visit = 0; visit < 2; visit++) {
    for (const tab of ['/transactions', '/messages', '/tournaments', '/wallet']) go(() => router.push(tab));
    press('home');
  }
  expect(loads.toSorted()).toEqual([
    'home',
    'messages',
    'messages',
    'tournaments',
    'transactions',
    'transactions',
    'wallet',
  ]);
});

test.each([
  ['in the same tab', '/account', '/account/edit', ['/account', '/home']],
  ['in a tab that was never open', '/transactions', '/security/pin?change=1', ['/transactions', '/home']],
  ['in a tab that was open before', '/wallet', '/account/edit', ['/wallet', '/home']],
  ['at the first screen of a tab', '/wallet', '/transactions', ['/wallet', '/home']],
])('presses in one frame, and one just after them, open one screen %s', (_, from, to, way) => {
  open('/home');
  go(() => router.push('/account/edit'));
  press('home');
  go(() => router.push(from));
  go(() => {
    router.push(to);
    router.push(to);
  });
  go(() => router.push(to));
  expect(app.getPathnameWithParams()).toBe(to);
  expect(wayBack()).toEqual(way);
});

test('nothing happens without a tab navigator, or for an unknown tab', () => {
  expect(openBarTab('wallet')).toBe(false);
  jest.spyOn(console, 'error').mockImplementation(() => {});
  open('/home');
  expect(press('nowhere')).toBe('/home');
});
