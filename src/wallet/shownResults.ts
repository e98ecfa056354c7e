import { NavigationRouteContext } from 'expo-router/react-navigation';
import { use, useEffect } from 'react';

/** The keys of the routes that show how a payment ended. */
const shown = new Set<string>();

/** Whoever asks for such a screen from elsewhere wants to make another payment, not to see the old result. */
export const showsResult = (routeKey: string | undefined): boolean => routeKey !== undefined && shown.has(routeKey);

export function useShownResult(isResult: boolean): void {
  const routeKey = use(NavigationRouteContext)?.key;
  useEffect(() => {
    if (!routeKey || !isResult) return undefined;
    shown.add(routeKey);
    return () => void shown.delete(routeKey);
  }, [routeKey, isResult]);
}
