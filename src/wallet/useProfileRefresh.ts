import { useEffect, useEffectEvent } from 'react';

import { getMe } from '@/account/profileApi';
import { useUserRecord } from '@/account/useUserRecord';
import { useLoad } from '@/kit/data/useLoad';

/** Lays a fresh profile over the stored user record; true once it has come. A failure is silent. */
export function useProfileRefresh(enabled: boolean): boolean {
  const merge = useEffectEvent(useUserRecord().merge);
  const { data: profile } = useLoad(getMe, [], { enabled });
  useEffect(() => {
    if (profile) merge(profile);
  }, [profile]);
  return profile !== undefined;
}
