/*
 * Passes the invite code from the address to `JoinByInviteScreen` in upper case, so 'ab12' arrives
 * as 'AB12'.
 */
import { useLocalSearchParams } from 'expo-router';

import { paramText } from '@/core/links/paramText';
import { laterScreen } from '@/shell/later/laterScreen';

const JoinByInviteScreen = laterScreen((screens) => screens.JoinByInviteScreen);

export default function JoinByInviteRoute() {
  return <JoinByInviteScreen code={paramText(useLocalSearchParams().code).toUpperCase()} />;
}
