import { useAction } from '@/kit/data/useAction';
import { useAppStore } from '@/store/hooks';

import { signOut } from './signOut';

/** Runs once for a double press: a second, slower sign-out would end the session of whoever signs in next. */
export function useSignOut(): () => Promise<void> {
  const store = useAppStore();
  return useAction(() => signOut(store)).run;
}
