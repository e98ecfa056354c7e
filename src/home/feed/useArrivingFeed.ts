import { useState } from 'react';

import { ProcessStatusEnum } from '@/core/enums';
import { selectWalletsSettled } from '@/core/money/walletSlice';
import { selectHomeKnown, selectHomeOpenNow, selectHomeStale, selectHomeToday } from '@/home/homeSlice';
import { selectCorridor } from '@/home/selectCorridor';
import { useOpenRun } from '@/home/useOpenRun';
import { useHold, useInPlace } from '@/kit/data/useHold';
import { useAppSelector } from '@/store/hooks';

import type { HomeSectionKey } from './homeSections';

/**
 * Holds the skeleton until the feed and the wallets are there. The open games, which load apart, go to the end of the
 * page if they come so late that it has been drawn: in their place they would push the player's own games away. These
 * come first while the player has an unfinished run in one of them.
 */
export function useArrivingFeed() {
  const hasFeed = useAppSelector(selectHomeKnown);
  const hasWallets = useAppSelector(selectWalletsSettled);
  const isStale = useAppSelector(selectHomeStale);
  const wanted = useAppSelector(selectCorridor);
  const shown = useAppSelector(selectHomeToday)?.corridor;
  const openNow = useAppSelector((state) => selectHomeOpenNow(state).status);
  const isOpenNowSettled = openNow === ProcessStatusEnum.COMPLETED || openNow === ProcessStatusEnum.FAILED;
  // A reload of the open games leaves them where they are.
  const [isOpenNowKnown, setOpenNowKnown] = useState(isOpenNowSettled);
  if (isOpenNowSettled && !isOpenNowKnown) setOpenNowKnown(true);
  useHold(!hasFeed);
  // The stored feed shows because the line is slow or dead, where the wallets may take as long as the new feed.
  useHold(!hasWallets, isStale ? 'optional' : 'required');
  // The first feed may come before the wallets, and is then the service's choice.
  useHold(Boolean(wanted && shown && wanted !== shown), 'optional');
  useHold(!isOpenNowKnown, 'optional');
  const isInPlace = useInPlace(isOpenNowKnown);
  const hasOpenRun = useOpenRun() !== null;

  return function arranged(sections: readonly HomeSectionKey[]): readonly HomeSectionKey[] {
    const first: HomeSectionKey[] = hasOpenRun ? ['MyLiveGames'] : [];
    const last: HomeSectionKey[] = isInPlace ? [] : ['OpenNow'];
    const others = sections.filter((key) => !first.includes(key) && !last.includes(key));
    return [...first, ...others, ...(isOpenNowKnown ? last : [])];
  };
}
