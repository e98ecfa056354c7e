import {
  CommonActions,
  StackActions,
  TabActions,
  type NavigationAction,
  type NavigationState,
  type ParamListBase,
  type PartialState,
  type Router,
  type TabNavigationState,
} from 'expo-router/react-navigation';

import { generateUniqueID } from '@/core/text/freshIds';

const BAR_PRESS = 'QLR_TAB_BAR_PRESS';
/** A stack's first screen is "index", except here: the support stack's index only redirects to the tickets list. */
const OTHER_ROOT_SCREENS: Readonly<Record<string, string>> = { support: 'tickets' };
/** Its two screens are unrelated, so it has no first screen. One that stayed in it would lie under the next visit. */
const ROOTLESS_TAB = 'settings';

type BarPressAction = {
  readonly type: typeof BAR_PRESS;
  readonly payload: { readonly name: string };
  readonly target?: string;
};
type TabsState = TabNavigationState<ParamListBase>;
type TabRoute = TabsState['routes'][number];
type NestedState = NavigationState | PartialState<NavigationState>;
type TabsNavigation = {
  getState(): NavigationState;
  dispatch(action: NavigationAction): void;
};
type RootStateGetter = () => NestedState | undefined;

// One tabs navigator lives at a time; the drawer and the rail press its tabs from outside it.
let tabsNavigation: TabsNavigation | null = null;
let rootState: RootStateGetter | null = null;

export function registerTabsNavigation(navigation: TabsNavigation | null): void {
  tabsNavigation = navigation;
}

export function registerRootStateGetter(getter: RootStateGetter | null): void {
  rootState = getter;
}

function barPressAction(name: string, target?: string): BarPressAction {
  return { type: BAR_PRESS, payload: { name }, ...(target ? { target } : {}) };
}

/** Presses a tab from anywhere; false when no tabs are shown, so that the caller navigates by path. */
export function openBarTab(name: string): boolean {
  if (!tabsNavigation) return false;
  pressBarTab(tabsNavigation, name);
  return true;
}

/** Returns the tab's stack to its first screen, then opens the tab. */
export function pressBarTab(navigation: TabsNavigation, name: string): void {
  const tabs = withLiveStacks(navigation.getState() as TabsState);
  const toRoot = toRootActionOf(tabs, name);
  if (toRoot) navigation.dispatch(toRoot);
  navigation.dispatch(barPressAction(name, tabs.key));
}

function toRootActionOf(tabs: TabsState, name: string): NavigationAction | null {
  const route = tabs.routes.find((tab) => tab.name === name);
  if (!route) return null;
  return rootActionFor(route) ?? (needsRootFromStale(route) ? resetStaleAction(tabs, [route.key]) : null);
}

/** Actions that return to their first screens the stacks of tabs that the player has left for good. */
export function stacksToReset(tabs: TabsState): NavigationAction[] {
  const kept = new Set([...tabs.history.map((entry) => entry.key), tabs.routes[tabs.index]?.key]);
  const isSpent = ({ key, name, state }: TabRoute) => name === ROOTLESS_TAB && state !== undefined && !kept.has(key);
  if (tabs.routes.some(isSpent)) {
    // A new key unmounts the stack. The other stacks are reset by the pass that this change of state starts.
    const routes = tabs.routes.map((tab) => (isSpent(tab) ? { name: tab.name, key: generateUniqueID() } : tab));
    return [{ ...CommonActions.reset({ ...tabs, routes } as TabsState), target: tabs.key }];
  }
  const stale: string[] = [];
  const live: NavigationAction[] = [];
  for (const route of tabs.routes) {
    if (kept.has(route.key)) continue;
    const action = rootActionFor(route);
    if (action) live.push(action);
    else if (needsRootFromStale(route)) stale.push(route.key);
  }
  const reset = resetStaleAction(tabs, stale);
  return reset ? [reset, ...live] : live;
}

/** A navigator's own copy of nested states can lag behind; the root state has the live ones. */
export function withLiveStacks(tabs: TabsState): TabsState {
  try {
    const live = rootState && findState(rootState(), tabs.key);
    if (!live?.routes.length) return tabs;
    const states = new Map(live.routes.map((route) => [route.key, route.state]));
    return {
      ...tabs,
      routes: tabs.routes.map((route) => ({ ...route, state: states.get(route.key) ?? route.state })),
    } as TabsState;
  } catch {
    return tabs;
  }
}

/** How the tabs answer a press and the back button; everything else stays standard. */
export function tabHistoryRouter<Action extends NavigationAction>(
  router: Router<TabsState, Action>,
): Partial<Router<TabsState, Action>> {
  type Options = Parameters<typeof router.getStateForAction>[2];

  /** Jumps to a tab and leaves Home as the only tab to go back to. */
  function jump(state: TabsState, name: string, options: Options) {
    const next = router.getStateForAction(state, TabActions.jumpTo(name) as unknown as Action, options);
    if (!isLiveTabs(next)) return next;
    const [home] = next.routes;
    const focused = next.routes[next.index];
    if (!home || !focused) return next;
    const keys = focused.key === home.key ? [home.key] : [home.key, focused.key];
    return { ...next, history: keys.map((key) => ({ type: 'route' as const, key })) };
  }

  return {
    getStateForAction(state, action, options) {
      const standard = () => router.getStateForAction(state, action, options);
      if (action.target && action.target !== state.key) return standard();
      if (isBarPress(action)) return jump(state, action.payload.name, options);
      if (action.type === 'GO_BACK' && state.history.length <= 1) {
        const home = state.routes[0];
        // Back on Home goes on to the drawer and the root stack.
        return state.index === 0 || !home ? null : jump(state, home.name, options);
      }
      return standard();
    },
  };
}

function isBarPress(action: NavigationAction | BarPressAction): action is BarPressAction {
  return action.type === BAR_PRESS;
}

function isLiveTabs(state: TabsState | PartialState<TabsState> | null): state is TabsState {
  return state !== null && state.stale === false;
}

function isLiveStack(state: NestedState | undefined): state is NavigationState {
  return state?.type === 'stack' && state.stale === false && typeof state.key === 'string';
}

function rootScreenOf(tabName: string): string {
  return OTHER_ROOT_SCREENS[tabName] ?? 'index';
}

function rootActionFor({ name, state }: TabRoute): NavigationAction | null {
  const root = rootScreenOf(name);
  if (!isLiveStack(state) || !state.routeNames.includes(root)) return null;
  const first = state.routes[0]?.name;
  if (first !== undefined && first !== root) {
    return { ...CommonActions.reset({ index: 0, routes: [{ name: root }] }), target: state.key };
  }
  return state.index > 0 ? { ...StackActions.popToTop(), target: state.key } : null;
}

/** Whether a stack's state came from a link, has not mounted yet, and would open elsewhere than at its first screen. */
function needsRootFromStale({ name, state }: TabRoute): boolean {
  if (!state || isLiveStack(state) || (state.type !== undefined && state.type !== 'stack')) return false;
  return state.routes.length > 1 || (state.routes.length === 1 && state.routes[0]?.name !== rootScreenOf(name));
}

function resetStaleAction(tabs: TabsState, keys: readonly string[]): NavigationAction | null {
  if (keys.length === 0) return null;
  const routes = tabs.routes.map((route) =>
    keys.includes(route.key) ? { ...route, state: { routes: [{ name: rootScreenOf(route.name) }] } } : route,
  );
  return { ...CommonActions.reset({ ...tabs, routes } as TabsState), target: tabs.key };
}

function findState(state: NestedState | undefined, key: string): NestedState | undefined {
  if (!state || state.key === key) return state;
  for (const route of state.routes) {
    const found = findState(route.state, key);
    if (found) return found;
  }
  return undefined;
}
