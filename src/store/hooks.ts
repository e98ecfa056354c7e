import { useDispatch, useSelector, useStore } from 'react-redux';

import type { AppStore } from './makeStore';
import type { RootState } from './rootReducer';

export const useAppSelector = useSelector.withTypes<RootState>();
export const useAppDispatch = useDispatch.withTypes<AppStore['dispatch']>();
/** For handlers that must read the state at the time they run. */
export const useAppStore = useStore.withTypes<AppStore>();
