/*
 * Builds the three cards of the home carousel for one viewer and currency corridor. The sprint and
 * practice cards take their targets from the tournament modules, and the referral card quotes the
 * reward from the platform's settings. Nothing is stored: the cards are worked out anew on each
 * call.
 */
import { formatMoneyMinor } from '../../../src/core/money/formatMoney';
import type { FeaturedCarouselItem } from '../../../src/home/homeTypes';
import { MONETIZATION } from '../../seed/platform';
import type { Service } from '../../service';
import { boardOffer, type Corridor } from '../tournaments/offers';
import { dailyWindow } from '../tournaments/programme';
import type { Viewer } from '../tournaments/viewer';

/** The carousel's cards. Each leads to something that is open at any hour. */
export function featuredItems(service: Service, { origin }: Viewer, corridor: Corridor): FeaturedCarouselItem[] {
  // Practice follows the daily pot: the card opens the game of the pot's window at the service's
  // current time.
  const { game } = dailyWindow('daily_pot', corridor, service.clock.now());
  const reward = formatMoneyMinor(MONETIZATION.referral.reward_to_referrer[corridor], corridor);
  const cards = [
    {
      _id: 'sprint',
      title: 'Free Sprint',
      subtitle: 'Nine minutes. The best score wins.',
      cta_label: 'Join a sprint',
      cta_type: 'OPEN_TOURNAMENT',
      cta_payload: boardOffer('sprint', corridor).id,
    },
    {
      _id: 'practice',
      title: 'Get your eye in',
      subtitle: `Practise ${game.name} for free.`,
      cta_label: 'Start a round',
      cta_type: 'OPEN_GAME',
      cta_payload: game.slug,
    },
    {
      _id: 'refer',
      title: 'Bring a friend',
      subtitle: `Earn ${reward} bonus when they qualify.`,
      cta_label: 'Get your code',
      cta_type: 'OPEN_SCREEN',
      cta_payload: '/refer',
    },
  ];
  // The `_id` also names the picture, so a new or renamed card needs a .webp of the same name.
  return cards.map((card) => ({ ...card, image_url: `${origin}/images/carousel/${card._id}.webp` }));
}
