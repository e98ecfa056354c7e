/*
 * Gives a component the function that carries out a card's call to action: `cta_type` picks the
 * branch and the trimmed payload names the target. An unknown type or an address that isn't http
 * or https does nothing, without a message to the player.
 */
import { router } from 'expo-router';

import { FeaturedCarouselCtaEnum } from '@/core/enums';
import type { FeaturedCarouselItem } from '@/home/homeTypes';
import { openUrl } from '@/platform/openUrl';
import { useLaunchGame } from '@/tournaments/launch/useLaunchGame';
import { openTournament } from '@/tournaments/tournamentRoutes';

import { screenRoute } from './screenRoute';

/** Any other scheme could start another app, dial a number or run a script. */
const WEB_ADDRESS = /^https?:\/\//i;

/** What a featured card's button does. */
export function useFeaturedAction(): (item: FeaturedCarouselItem) => void {
  const launchGame = useLaunchGame();
  return ({ cta_type, cta_payload }) => {
    // A payload of spaces stops here; `screenRoute` would otherwise send it to /user/home.
    const payload = cta_payload?.trim();
    if (!payload) return;
    if (cta_type === FeaturedCarouselCtaEnum.OPEN_TOURNAMENT) openTournament(payload);
    else if (cta_type === FeaturedCarouselCtaEnum.OPEN_GAME) launchGame(payload);
    else if (cta_type === FeaturedCarouselCtaEnum.OPEN_SCREEN) router.push(screenRoute(payload));
    else if (cta_type === FeaturedCarouselCtaEnum.OPEN_URL && WEB_ADDRESS.test(payload)) void openUrl(payload);
  };
}
