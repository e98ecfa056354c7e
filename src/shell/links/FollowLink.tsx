import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';

import { followedLink } from '@/core/links/followedLink';
import { useAppTheme } from '@/kit/theme/useAppTheme';
import { useAppStore } from '@/store/hooks';

import { leaveFor } from './leaveFor';

/** Redirects to a link's route. For a signed-out player a protected route is saved until after the sign-in. */
export function FollowLink({ to }: { readonly to: string }) {
  const { colors } = useAppTheme();
  const store = useAppStore();

  useEffect(() => {
    const mustWait = !store.getState().auth.isLoggedIn && to.startsWith('/user/');
    followedLink.note(to);
    leaveFor(mustWait ? '/' : to);
  }, [store, to]);

  return <View style={[styles.page, { backgroundColor: colors.background }]} />;
}

const styles = StyleSheet.create({ page: { flex: 1, alignSelf: 'stretch' } });
