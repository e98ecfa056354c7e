import { useEffect, useEffectEvent, useLayoutEffect, useState } from 'react';

import type { LoadHow } from '@/core/api/latestLoad';
import { selectAuthToken } from '@/core/auth/authSlice';
import { fetchWallets } from '@/core/money/walletSlice';
import { fetchHome, fetchOpenNow, selectHomeError, selectHomeKnown, selectHomeToday } from '@/home/homeSlice';
import { selectCorridor } from '@/home/selectCorridor';
import { useAction } from '@/kit/data/useAction';
import { useWhileFocused } from '@/kit/data/useWhileFocused';
import { loadConversationBadges } from '@/messaging/loadConversations';
import { loadUnreadCount } from '@/notifications/loadUnreadCount';
import { useAppDispatch, useAppSelector, useAppStore } from '@/store/hooks';

import { useHomeRefresh } from './useHomeRefresh';

/** Loads everything that Home shows, and keeps it fresh. The sections read the results from the store. */
export function useHomeScreen() {
  const store = useAppStore();
  const dispatch = useAppDispatch();
  const today = useAppSelector(selectHomeToday);

  function reloadHome(how?: LoadHow) {
    const token = selectAuthToken(store.getState());
    return Promise.all([
      dispatch(fetchHome(how)),
      dispatch(fetchWallets(how)),
      dispatch(fetchOpenNow(how)),
      token && dispatch(loadUnreadCount(token, how)),
      token && dispatch(loadConversationBadges(token, how)),
    ]);
  }

  // Before the sections begin their own loads: a phone sends five requests at a time, and all of Home waits for these.
  const loadFirst = useEffectEvent(() => void reloadHome());
  useLayoutEffect(() => loadFirst(), []);
  useWhileFocused((isReturn) => void (isReturn && reloadHome('freshen')), []);
  useHomeRefresh(reloadHome, today);
  useFollowWallet(today?.corridor);
  const pull = useAction(() => reloadHome());

  const hasFeed = useAppSelector(selectHomeKnown);
  const newest = useAppSelector(selectHomeError);
  // A reload that nobody pressed for doesn't take the failure, and the way to try again, off an empty screen.
  const [shown, setShown] = useState(newest);
  if (newest !== shown && (newest || hasFeed)) setShown(newest);

  return {
    refreshing: pull.busy,
    refresh: () => void pull.run(),
    hasFeed,
    error: shown,
    retry() {
      setShown(null);
      void reloadHome();
    },
  };
}

/** Asks for the feed of the active wallet's corridor when another one is shown. */
function useFollowWallet(shown: string | undefined): void {
  const dispatch = useAppDispatch();
  const wanted = useAppSelector(selectCorridor);
  useEffect(() => {
    if (wanted && shown && wanted !== shown) void dispatch(fetchHome());
  }, [wanted, shown, dispatch]);
}
