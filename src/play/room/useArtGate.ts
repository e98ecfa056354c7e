import { useEffect, useState } from 'react';

import { prefetchGameArt } from '@/play/art/artReadiness';
import { gameArtUrls } from '@/play/art/gameArt';

/** After this long the game is shown anyway, with fallbacks for the missing art. */
const MAX_WAIT_MS = 6000;

/** Warms a game's pictures and says when the room may be shown. */
export function useArtGate(slug: string) {
  const [readySlug, setReadySlug] = useState<string | null>(null);
  const hasArt = gameArtUrls(slug).length > 0;
  useEffect(() => {
    if (!hasArt) return undefined;
    let isOpen = true;
    const lift = () => isOpen && setReadySlug(slug);
    const timer = setTimeout(lift, MAX_WAIT_MS);
    void prefetchGameArt(slug).then(lift);
    return () => {
      isOpen = false;
      clearTimeout(timer);
    };
  }, [slug, hasArt]);
  return { hasArt, isArtReady: !hasArt || readySlug === slug, liftVeil: () => setReadySlug(slug) };
}
