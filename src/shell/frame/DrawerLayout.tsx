import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { router, usePathname } from 'expo-router';
import { Drawer, type DrawerContentComponentProps } from 'expo-router/drawer';
import { useEffect, useRef } from 'react';
import type { ColorValue } from 'react-native';

import { ItemYesNoEnum } from '@/core/enums';
import { useBreakpoint } from '@/kit/theme/useAppLayout';
import { useAppTheme } from '@/kit/theme/useAppTheme';
import { PageMeta } from '@/kit/web/PageMeta';
import { NotificationBanner } from '@/notifications/live/NotificationBanner';
import { UnreadBadgesSync } from '@/notifications/live/UnreadBadgesSync';
import { OfflineBanner } from '@/notifications/network/OfflineBanner';
import { usePushTokenRegister } from '@/notifications/push/usePushTokenRegister';
import { PwaUpdatePrompt } from '@/notifications/updates/PwaUpdatePrompt';
import { WhatsNewSheet } from '@/notifications/updates/WhatsNewSheet';
import { useIsGameOpen } from '@/play/room/useIsGameOpen';
import { EnableBiometricAuthScreen } from '@/security/biometrics/EnableBiometricAuthScreen';
import { ForcedPasswordChangeScreen } from '@/security/password/ForcedPasswordChangeScreen';
import { useAppSelector } from '@/store/hooks';
import { useLiveWallets } from '@/wallet/useLiveWallets';

import { CustomDrawerContent } from './CustomDrawerContent';
import { useBiometricOffer } from './useBiometricOffer';
import { useWayBack } from './useWayBack';

/** The layout of the signed-in area: a forced password change or the biometric offer if due, else the drawer. */
export function DrawerLayout() {
  usePushTokenRegister();
  useLiveWallets();
  const pathname = usePathname();
  const mustChangePassword = useAppSelector((state) => state.auth.user?.must_change_password === ItemYesNoEnum.YES);
  const biometricOffer = useBiometricOffer();
  // What becomes due during a game waits for its end: it would close the room, and a paid attempt's clock runs on.
  const isPlaying = useIsGameOpen();
  const isInterrupted = (mustChangePassword || biometricOffer === 'offered') && !isPlaying;
  useWayBack(isInterrupted);
  useTeamNamePrompt(pathname, !mustChangePassword && biometricOffer === 'none' && !isPlaying);

  return (
    <>
      <PageMeta noindex />
      <OfflineBanner inGame={isPlaying} />
      {!isInterrupted ? (
        <SignedInDrawer />
      ) : mustChangePassword ? (
        <ForcedPasswordChangeScreen />
      ) : (
        <EnableBiometricAuthScreen />
      )}
      <WhatsNewSheet />
      <NotificationBanner />
      <UnreadBadgesSync />
      <PwaUpdatePrompt />
    </>
  );
}

function SignedInDrawer() {
  const { colors } = useAppTheme();
  const { isDesktop } = useBreakpoint();
  return (
    <Drawer
      drawerContent={menu}
      screenOptions={{
        headerShown: false,
        swipeEnabled: !isDesktop,
        drawerType: 'front',
        drawerStyle: { width: 300, backgroundColor: colors.drawerMenuBackground },
      }}
    >
      <Drawer.Screen name="user" options={{ title: 'Home', drawerLabel: 'Home', drawerIcon: HomeIcon }} />
      <Drawer.Screen name="play" options={{ swipeEnabled: false, drawerItemStyle: { display: 'none' } }} />
    </Drawer>
  );
}

const menu = (props: DrawerContentComponentProps) => <CustomDrawerContent {...props} />;

function HomeIcon({ color, size }: { readonly color: ColorValue; readonly size: number }) {
  return <MaterialCommunityIcons aria-hidden name="home" size={size} color={color} />;
}

/**
 * Opens the team-name screen once when the service asks for a name. It waits until nothing replaces the drawer, so that
 * Back leads to the screen beneath, and for the end of a game.
 */
function useTeamNamePrompt(pathname: string, mayInterrupt: boolean): void {
  const isDue = useAppSelector(({ auth }) => auth.isLoggedIn && Boolean(auth.user?.team_handle_required));
  const hasPrompted = useRef(false);

  useEffect(() => {
    if (!isDue || !mayInterrupt || hasPrompted.current) return undefined;
    // On the next tick, after `useWayBack` has opened the route that was interrupted.
    const timer = setTimeout(() => {
      hasPrompted.current = true;
      if (!pathname.includes('/team-name')) router.push('/user/account/team-name');
    }, 0);
    return () => clearTimeout(timer);
  }, [isDue, mayInterrupt, pathname]);
}
