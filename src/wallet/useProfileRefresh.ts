import { useEffect } from 'react';

import { getMe } from '@/account/profileApi';
import { setUser } from '@/core/auth/authSlice';
import { useLoad } from '@/kit/data/useLoad';
import { useAppStore } from '@/store/hooks';

/** Lays a fresh profile over the stored user record; true once it has come. A failure is silent. */
export function useProfileRefresh(enabled: boolean): boolean {
  const store = useAppStore();
  const { data: profile } = useLoad(getMe, [], { enabled });
  useEffect(() => {
    if (profile) store.dispatch(setUser({ ...store.getState().auth.user, ...profile }));
  }, [profile, store]);
  return profile !== undefined;
}
