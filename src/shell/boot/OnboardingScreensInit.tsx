import { SignedOutFrame } from '@/session/forms/SignedOutFrame';
import { AuthLoginScreen } from '@/session/sign-in/AuthLoginScreen';
import { useAppSelector } from '@/store/hooks';

import { AppWelcomeScreens } from './AppWelcomeScreens';

/** The start route of a signed-out player: the welcome slides on a first run, else the sign-in screen. */
export function OnboardingScreensInit() {
  const firstRun = useAppSelector((state) => !state.appLoading.completedOnboarding && state.auth.signedOut !== true);
  if (firstRun) return <AppWelcomeScreens />;
  return (
    <SignedOutFrame>
      <AuthLoginScreen />
    </SignedOutFrame>
  );
}
