/*
 * Rebuilds the address that matched no route from its pathname and query, and asks `legacyAppPath`
 * for its current form. If there is one, `FollowLink` notes it and opens it. Otherwise `LostPage`
 * is drawn, with a button that depends on the sign-in state.
 */
import { Stack, useGlobalSearchParams, usePathname } from 'expo-router';
import { StyleSheet, View } from 'react-native';
import { SafeAreaView } from 'react-native-safe-area-context';

import { legacyAppPath } from '@/core/links/appLinks';
import { AppText } from '@/kit/controls/AppText';
import { Icon } from '@/kit/controls/Icon';
import { Touchable } from '@/kit/controls/Touchable';
import { publicTheme } from '@/kit/theme/themes';
import { useAppTheme } from '@/kit/theme/useAppTheme';
import { useAppSelector } from '@/store/hooks';

import { FollowLink } from './FollowLink';
import { leaveFor } from './leaveFor';

/** The button is cream in both themes, so its label and icon are always dark. */
const INK = publicTheme.colors.background;

/** Redirects legacy and shared links to their current routes, and shows a "not found" page for anything else. */
export function NotFoundScreen() {
  const pathname = usePathname() || '/';
  // Expo Router puts the unmatched segments under 'not-found'. The pathname holds them already, so
  // they stay out of the query.
  const { 'not-found': _, ...params } = useGlobalSearchParams();
  // A repeated parameter arrives as an array and is left out. The values come decoded and must be
  // encoded again: `a&b` becomes `a%26b`, and would otherwise split into two parameters.
  const query = Object.entries(params)
    .filter((pair): pair is [string, string] => typeof pair[1] === 'string')
    .map(([name, value]) => `${encodeURIComponent(name)}=${encodeURIComponent(value)}`)
    .join('&');
  // The question mark is added only for a query that isn't empty: `/play` with groupId 7 gives
  // `/play?groupId=7`, and without parameters it stays `/play`.
  const target = legacyAppPath(query ? `${pathname}?${query}` : pathname);

  return (
    <>
      <Stack.Screen options={{ headerShown: false, title: '' }} />
      {target ? <FollowLink to={target} /> : <LostPage />}
    </>
  );
}

/**
 * The button's route and label must change together. Home is a protected route and doesn't exist
 * while signed out, so a signed-out player is sent to the start page.
 */
function LostPage() {
  const { colors, dark } = useAppTheme();
  const isLoggedIn = useAppSelector((state) => state.auth.isLoggedIn);
  return (
    <SafeAreaView edges={['top', 'bottom']} style={[styles.page, { backgroundColor: colors.background }]}>
      <View style={styles.column}>
        <View style={[styles.compass, { backgroundColor: colors.cardSurface }]}>
          <Icon name="compass-outline" size={56} color={dark ? colors.cream : colors.orangeDark} />
        </View>
        <AppText header weight="bold" size={22} center color={colors.onBackground}>
          We lost the trail
        </AppText>
        <AppText weight="medium" center color={colors.mutedText} style={styles.text}>
          That page doesn&apos;t exist anymore, or the link you followed is out of date.
        </AppText>
        <AppText size={13} center color={colors.mutedText} style={styles.hint}>
          Tap the button below to head back home — your wallet, tournaments and games are all still where you left them.
        </AppText>
        <Touchable
          onPress={() => leaveFor(isLoggedIn ? '/user/home' : '/')}
          style={[styles.button, { backgroundColor: colors.cream }]}
        >
          <Icon name="home" size={18} color={INK} />
          <AppText weight="semiBold" color={INK}>
            {isLoggedIn ? 'Back to Home' : 'Back to start'}
          </AppText>
        </Touchable>
      </View>
    </SafeAreaView>
  );
}

/**
 * The compass is a circle because its radius of 48 is half of its 96 by 96 size, so change these
 * together.
 */
const styles = StyleSheet.create({
  page: { flex: 1, alignSelf: 'stretch' },
  column: { flex: 1, alignItems: 'center', justifyContent: 'center', paddingHorizontal: 28, gap: 12 },
  compass: { width: 96, height: 96, borderRadius: 48, marginBottom: 8, alignItems: 'center', justifyContent: 'center' },
  text: { maxWidth: 420 },
  hint: { maxWidth: 420, marginTop: 4 },
  button: {
    marginTop: 20,
    minHeight: 44,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingHorizontal: 22,
    paddingVertical: 12,
    borderRadius: 14,
  },
});
