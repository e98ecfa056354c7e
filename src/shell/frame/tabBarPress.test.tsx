import { router, Stack, useNavigationContainerRef } from 'expo-router';
import Tabs from 'expo-router/js-tabs';
import { act, renderRouter } from 'expo-router/testing-library';
import { useEffect } from 'react';

import {
  openBarTab,
  registerRootStateGetter,
  registerTabsNavigation,
  stacksToReset,
  tabHistoryRouter,
  withLiveStacks,
} from './tabBarPress';

const page = () => null;
const stack = {
  unstable_settings: { anchor: 'index', initialRouteName: 'index' },
  default: () => <Stack screenOptions={{ headerShown: false }} />,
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
      <Tabs.Screen name="refer" />
      <Tabs.Screen name="support" />
    </Tabs>
  );
}

let app: ReturnType<typeof renderRouter>;

function open(initialUrl: string) {
  app = renderRouter(
    {
      _layout: { default: TestTabs, unstable_settings: { anchor: 'home', initialRouteName: 'home' } },
      home: page,
      refer: page,
      'tournaments/_layout': stack,
      'tournaments/index': page,
      'tournaments/detail': page,
      'wallet/_layout': stack,
      'wallet/index': page,
      'wallet/deposit': page,
      'support/_layout': { ...stack, unstable_settings: { anchor: 'tickets', initialRouteName: 'tickets' } },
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
  expect(go(() => router.push('/refer'))).toBe('/refer');
  expect(back()).toBe('/tournaments');
});

test('the support stack is reset to its tickets list, so one back press leaves it on every visit', () => {
  open('/home');
  for (let visit = 0; visit < 2; visit++) {
    expect(go(() => router.push('/support/tickets'))).toBe('/support/tickets');
    expect(back()).toBe('/home');
  }
});

test('nothing happens without a tab navigator, or for an unknown tab', () => {
  expect(openBarTab('wallet')).toBe(false);
  jest.spyOn(console, 'error').mockImplementation(() => {});
  open('/home');
  expect(press('nowhere')).toBe('/home');
});
