import { stackRouterOverride } from 'expo-router/build/layouts/StackClient';
import type { NavigationAction, ParamListBase, Router, StackNavigationState } from 'expo-router/react-navigation';

type Stack = StackNavigationState<ParamListBase>;
/** Opens a screen in the stack. */
type OpenAction = NavigationAction & { readonly payload: { readonly name: string; readonly params?: object } };

/** The route groups that stand once: the app with its store and overlays, and in it the signed-in area with its menu. */
const FRAMES = ['(app)', '(protected)'];

/**
 * How every stack of the app answers a screen that opens; the rest stays standard.
 * - The second press of a double tap opens nothing: the same screen would lie on itself, and Back would show it again.
 * - A frame is never mounted twice. What opens in it from a screen above (an invite) closes the screens above; what opens
 *   while a notice stands in place of its screens (maintenance, a forced password change) is there when they come back.
 */
export function appStackRouter<Action extends NavigationAction>(
  router: Router<Stack, Action>,
): Partial<Router<Stack, Action>> {
  const standard = { ...router, ...stackRouterOverride(router) };
  return {
    ...standard,
    getStateForAction(state, action, options) {
      if (!isOpenAction(action) || (action.target && action.target !== state.key)) {
        return standard.getStateForAction(state, action, options);
      }
      const { name, params } = action.payload;
      const top = state.routes[state.index];
      if (FRAMES.includes(name) && state.routes.some((route) => route.name === name)) {
        return standard.getStateForAction(state, { ...action, type: 'POP_TO' }, options);
      }
      if (action.type === 'PUSH' && top?.name === name && isSame(top.params, params)) return state;
      return standard.getStateForAction(state, action, options);
    },
  };
}

function isOpenAction<Action extends NavigationAction>(action: Action): action is Action & OpenAction {
  return action.type === 'PUSH' || action.type === 'NAVIGATE' || action.type === 'REPLACE';
}

const isSame = (a: object = {}, b: object = {}) => JSON.stringify(a) === JSON.stringify(b);
