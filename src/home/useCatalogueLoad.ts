import { ProcessStatusEnum } from '@/core/enums';
import { fetchHome, selectHomeError, selectHomeKnown, selectHomeStatus, selectSectionKnown } from '@/home/homeSlice';
import { shownLoad } from '@/kit/data/LoadFailure';
import { useOnFocus } from '@/kit/data/useOnFocus';
import { useAppDispatch, useAppSelector } from '@/store/hooks';

const areGamesKnown = selectSectionKnown('games');

/** For screens that need the feed's games: loads the feed when the app has none, and tells how that stands. */
export function useCatalogueLoad() {
  const dispatch = useAppDispatch();
  const isKnown = useAppSelector((state) => selectHomeKnown(state) && areGamesKnown(state));
  const status = useAppSelector(selectHomeStatus);
  const error = useAppSelector(selectHomeError);
  const retry = () => void dispatch(fetchHome());

  useOnFocus(() => {
    if (!isKnown && status !== ProcessStatusEnum.PROCESSING) retry();
  });

  // The feed may arrive without its games.
  const missing = !isKnown && status === ProcessStatusEnum.COMPLETED ? "Couldn't load the games." : null;
  return { ...shownLoad(isKnown, error ?? missing), retry };
}
