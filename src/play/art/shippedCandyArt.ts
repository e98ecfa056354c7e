import grape from '@assets/games/pieces/candy-grape.webp';
import gumdrop from '@assets/games/pieces/candy-gumdrop.webp';
import lemon from '@assets/games/pieces/candy-lemon.webp';
import mint from '@assets/games/pieces/candy-mint.webp';
import ring from '@assets/games/pieces/candy-ring.webp';
import swirl from '@assets/games/pieces/candy-swirl.webp';

/** Duvav Edor's candies ship with the app: its board needs no content host. */
export const SHIPPED_CANDY_ART = {
  'pieces/candy-grape': grape,
  'pieces/candy-gumdrop': gumdrop,
  'pieces/candy-lemon': lemon,
  'pieces/candy-mint': mint,
  'pieces/candy-ring': ring,
  'pieces/candy-swirl': swirl,
} as const;
