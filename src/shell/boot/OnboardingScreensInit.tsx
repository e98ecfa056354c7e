import { StyleSheet, View } from 'react-native';

import { OfflineBanner } from '@/notifications/OfflineBanner';
import { PwaUpdatePrompt } from '@/notifications/PwaUpdatePrompt';
import { ComingSoon } from '@/shell/frame/ComingSoon';
import { useAppSelector } from '@/store/hooks';

import { AppWelcomeScreens } from './AppWelcomeScreens';

/** What a signed-out player meets on the start route: the slides on a first run, else the sign-in screen. */
export function OnboardingScreensInit() {
  const firstRun = useAppSelector((state) => !state.appLoading.completedOnboarding && state.auth.signedOut !== true);
  if (firstRun) return <AppWelcomeScreens />;
  return (
    <View style={styles.column}>
      <OfflineBanner inline />
      <ComingSoon title="Sign in" header={null} />
      <PwaUpdatePrompt />
    </View>
  );
}

const styles = StyleSheet.create({
  column: { flex: 1, alignSelf: 'stretch' },
});
