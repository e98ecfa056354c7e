import { router, useLocalSearchParams, usePathname } from 'expo-router';

import { GAME_ROUTE } from '@/play/room/gameRoute';
import { setLaunchOrigin } from '@/play/room/launchOrigin';
import { allowPrizeGame } from '@/play/room/prizeVisit';

/** What makes a launch a tournament attempt. Without them the game room runs a practice round. */
export type LaunchParams = {
  readonly groupId?: string;
  readonly competitionEndsAt?: string;
  readonly attemptsTotal?: string;
  /** The attempt that the pressed button offers. No other one starts. */
  readonly attemptNumber?: string;
};

/** Opens the game room, which leads back to this screen when the player leaves it. A double press opens one room. */
export function useLaunchGame(): (slug: string | null | undefined, params?: LaunchParams) => void {
  const pathname = usePathname();
  const routeParams = useLocalSearchParams();
  const origin = pathname + queryOf(routeParams);
  return (slug, params) => {
    if (!slug) return;
    setLaunchOrigin(origin, slug);
    if (params?.groupId) allowPrizeGame({ slug, groupId: params.groupId });
    router.navigate({ pathname: GAME_ROUTE, params: { slug, ...params } });
  };
}

function queryOf(params: Readonly<Record<string, unknown>>): string {
  const pairs = Object.entries(params).flatMap(([name, value]) => {
    const text = textOf(value);
    return text ? [`${encodeURIComponent(name)}=${encodeURIComponent(text)}`] : [];
  });
  return pairs.length > 0 ? `?${pairs.join('&')}` : '';
}

function textOf(value: unknown): string {
  if (Array.isArray(value)) return textOf(value[0]);
  return typeof value === 'string' || typeof value === 'boolean' || Number.isFinite(value) ? String(value) : '';
}
