import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';

import { useAppTheme } from '@/kit/theme/useAppTheme';
import { useAppStore } from '@/store/hooks';

import { followedLink } from './followedLink';
import { leaveFor } from './leaveFor';

/** Redirects to a link's route. For a signed-out player a protected route is saved until after the sign-in. */
export function FollowLink({ to }: { readonly to: string }) {
  const { colors } = useAppTheme();
  const store = useAppStore();

  useEffect(() => {
    const mustWait = !store.getState().auth.isLoggedIn && to.startsWith('/user/');
    if (mustWait) followedLink.note(to);
    leaveFor(mustWait ? '/' : to);
  }, [store, to]);

  return <View style={[styles.page, { backgroundColor: colors.background }]} />;
}

const styles = StyleSheet.create({ page: { flex: 1, alignSelf: 'stretch' } });
