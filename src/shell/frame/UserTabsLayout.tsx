import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { useNavigationContainerRef } from 'expo-router';
import Tabs from 'expo-router/js-tabs';
import { useEffect } from 'react';
import { StyleSheet, View, type ColorValue } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { Icon } from '@/kit/controls/Icon';
import { ScreenContainer } from '@/kit/controls/ScreenContainer';
import { appFonts } from '@/kit/theme/appFonts';
import { SHELL_GAP } from '@/kit/theme/layoutMetrics';
import { useAppLayout } from '@/kit/theme/useAppLayout';
import { useAppTheme } from '@/kit/theme/useAppTheme';

import { DesktopHeaderNav } from './DesktopHeaderNav';
import { DesktopSidebar } from './DesktopSidebar';
import { SEPARATOR_COLOR } from './separator';
import {
  pressBarTab,
  registerRootStateGetter,
  registerTabsNavigation,
  stacksToReset,
  tabHistoryRouter,
  withLiveStacks,
} from './tabBarPress';

const BAR_HEIGHT = 66;

const HIDDEN_TABS = [
  'messages',
  'games',
  'transactions',
  'refer',
  'refer-leaderboard',
  'notifications',
  'leaderboard',
  'wins',
  'schedule',
  'prizes',
  'settings',
  'security',
  'support',
  'faqs',
  'join/[code]',
];

/** The four tabs and everything that opens inside them, with the rail and the top bar on a wide window. */
export function UserTabsLayout() {
  const { colors } = useAppTheme();
  const { isDesktop, hasRail, shellWidth, contentMaxWidth } = useAppLayout();
  const { bottom: systemBar } = useSafeAreaInsets();
  const bottom = Math.max(systemBar, 6);
  const container = useNavigationContainerRef();

  useEffect(() => {
    registerRootStateGetter(() => container.getRootState());
    return () => {
      registerRootStateGetter(null);
      registerTabsNavigation(null);
    };
  }, [container]);

  const bar = isDesktop
    ? styles.none
    : {
        height: BAR_HEIGHT + bottom,
        minHeight: 72,
        paddingTop: 6,
        paddingBottom: bottom,
        backgroundColor: colors.background,
        borderTopWidth: 1,
        borderTopColor: SEPARATOR_COLOR,
        elevation: 0,
      };

  const scene = (hasBar: boolean) => ({
    backgroundColor: colors.background,
    // Without the tab bar nothing else keeps a screen's foot above the system's buttons.
    paddingBottom: hasBar ? 0 : systemBar,
  });

  return (
    <View style={styles.frame}>
      <View style={[styles.row, { backgroundColor: colors.background }, hasRail && { maxWidth: shellWidth }]}>
        {hasRail && <DesktopSidebar />}
        <View style={[styles.content, hasRail && { maxWidth: contentMaxWidth }]}>
          {isDesktop && <DesktopHeaderNav />}
          <ScreenContainer maxWidth={contentMaxWidth}>
            <Tabs
              backBehavior="history"
              UNSTABLE_router={tabHistoryRouter}
              screenOptions={{
                headerShown: false,
                tabBarStyle: bar,
                tabBarActiveTintColor: colors.accent,
                tabBarInactiveTintColor: colors.mutedText,
                tabBarLabelPosition: 'below-icon',
                tabBarLabelStyle: styles.label,
                // The tab bar has a fixed height, so its labels ignore the system font scale.
                tabBarAllowFontScaling: false,
                tabBarIconStyle: styles.icon,
                sceneStyle: scene(!isDesktop),
              }}
              screenListeners={({ navigation, route }) => {
                registerTabsNavigation(navigation);
                return {
                  state: ({ data }) =>
                    stacksToReset(withLiveStacks(data.state)).forEach((action) => navigation.dispatch(action)),
                  tabPress: (event) => {
                    event.preventDefault();
                    pressBarTab(navigation, route.name);
                  },
                };
              }}
            >
              <Tabs.Screen name="home" options={{ title: 'Home', tabBarIcon: ionicon('home') }} />
              <Tabs.Screen
                name="tournaments"
                options={{ title: 'Tournaments', tabBarIcon: ionicon('game-controller') }}
              />
              <Tabs.Screen name="wallet" options={{ title: 'Wallet', tabBarIcon: ionicon('wallet') }} />
              <Tabs.Screen name="account" options={{ title: 'Account', tabBarIcon: accountIcon }} />
              {HIDDEN_TABS.map((name) => (
                <Tabs.Screen
                  key={name}
                  name={name}
                  options={{
                    href: null,
                    ...(name === 'games' ? { tabBarStyle: styles.none, sceneStyle: scene(false) } : {}),
                  }}
                />
              ))}
            </Tabs>
          </ScreenContainer>
        </View>
      </View>
    </View>
  );
}

type IconProps = { readonly focused: boolean; readonly color: ColorValue };

function ionicon(name: 'home' | 'game-controller' | 'wallet') {
  return ({ focused, color }: IconProps) => (
    <Icon name={focused ? name : `${name}-outline`} size={24} color={String(color)} />
  );
}

function accountIcon({ focused, color }: IconProps) {
  return <MaterialCommunityIcons aria-hidden name={focused ? 'account' : 'account-outline'} size={24} color={color} />;
}

const styles = StyleSheet.create({
  frame: { flex: 1, width: '100%', alignItems: 'center' },
  row: { flex: 1, width: '100%', flexDirection: 'row', gap: SHELL_GAP },
  content: { flex: 1, minWidth: 0 },
  none: { display: 'none' },
  label: { fontFamily: appFonts.lexend.medium, fontSize: 11, lineHeight: 14, includeFontPadding: false },
  icon: { marginTop: 2 },
});
