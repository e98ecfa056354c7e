/*
 * Renders the matched public route inside SignedOutFrame, with auth/login as the group's initial
 * route.
 */
import { Slot } from 'expo-router';

import { SignedOutFrame } from '@/session/forms/SignedOutFrame';

export const unstable_settings = { anchor: 'auth/login', initialRouteName: 'auth/login' };

export default function TabLayout() {
  return (
    <SignedOutFrame>
      <Slot />
    </SignedOutFrame>
  );
}
