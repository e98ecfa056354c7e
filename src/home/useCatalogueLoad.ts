import { useEffect } from 'react';

import { ProcessStatusEnum } from '@/core/enums';
import { fetchHome, selectHomeError, selectHomeKnown, selectHomeStatus } from '@/home/homeSlice';
import type { ShownLoad } from '@/kit/data/LoadFailure';
import { useAppDispatch, useAppSelector } from '@/store/hooks';

/** For screens that show the feed's games: loads the feed when nobody has yet, and tells how that stands. */
export function useCatalogueLoad() {
  const dispatch = useAppDispatch();
  const isKnown = useAppSelector(selectHomeKnown);
  const status = useAppSelector(selectHomeStatus);
  const error = useAppSelector(selectHomeError);
  const retry = () => void dispatch(fetchHome());

  const isUnasked = status === ProcessStatusEnum.IDLE;
  useEffect(() => {
    if (isUnasked) void dispatch(fetchHome());
  }, [isUnasked, dispatch]);

  return {
    status: isKnown ? 'ready' : status === ProcessStatusEnum.FAILED ? 'failed' : 'loading',
    error,
    retry,
  } satisfies ShownLoad;
}
