/*
 * The screen around the prize guide: currency tabs, pull to refresh, load failure and placeholder.
 * The tab choice goes into the guide hook, and the guide that comes back feeds both the tabs and
 * the body.
 */
import { useState } from 'react';

import { CorridorTabs } from '@/home/CorridorTabs';
import { Screen } from '@/kit/controls/Screen';
import { shownLoad } from '@/kit/data/LoadFailure';
import { Skeleton } from '@/kit/data/Skeleton';
import { useWhileFocused } from '@/kit/data/useWhileFocused';
import { PageMeta } from '@/kit/web/PageMeta';

import { GuideBody } from './GuideBody';
import { PRIZE_GUIDE_ROUTE } from './PrizeGuideLink';
import { usePrizeGuide } from './usePrizeGuide';

const TITLE = 'How prizes and fees work';

export function PrizeGuideScreen() {
  // Null means no tab was pressed, so the hook follows the wallet's corridor and the tabs show the
  // currency of the loaded guide.
  const [chosen, setChosen] = useState<string | null>(null);
  const { guide, error, loading, refreshing, load } = usePrizeGuide(chosen);
  // The screen stays mounted between visits, and each visit begins with the active wallet's currency.
  useWhileFocused(() => () => setChosen(null), []);
  // Pulling down and retrying both force a load, since a plain one may be answered from the held
  // copy. The key on `GuideBody` remounts it when the currency changes; without it, an example
  // picked in one currency would carry over to the other.
  return (
    <Screen
      scroll
      title={TITLE}
      fallbackHref="/user/home"
      toolbar={<CorridorTabs value={chosen ?? guide?.currency} onChange={setChosen} />}
      refresh={{ refreshing, refresh: () => load(true) }}
      load={shownLoad(guide, error, () => load(true))}
      narrow
    >
      <PageMeta
        title={`${TITLE} · Brevanto`}
        description="The platform fee on each entry, and how the prize pool is shared."
        canonicalPath={PRIZE_GUIDE_ROUTE}
        noindex
      />
      {loading ? <Skeleton count={3} height={200} /> : null}
      {guide ? <GuideBody key={guide.currency} guide={guide} /> : null}
    </Screen>
  );
}
