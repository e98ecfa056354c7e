/*
 * Lets a new player type a friend's invite code and stores it in the sign-up memory as it is
 * typed. Leaving or submitting the field asks the service about the code, and only a definite
 * "unknown" shows a message.
 */
import { useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import {
  clearSpentInvite,
  isInviteCode,
  normaliseInviteCode,
  rememberedInvite,
  rememberInvite,
} from '@/core/analytics/signupMemory';
import { checkReferralCode } from '@/home/referralApi';
import { AppText } from '@/kit/controls/AppText';
import { useLatestState } from '@/kit/data/useLatestState';
import { AuthTextField, FieldMessage } from '@/session/forms/AuthTextField';

import { useRouteInvite } from './useRouteInvite';

/** The field for a friend's invite code, which is sent with every kind of sign-up. */
export function SignUpInviteField() {
  const routeInvite = useRouteInvite();
  // A code from the link takes precedence over a remembered one. `||` is needed because the hook
  // returns an empty string, not null, when the link has no valid code.
  const [code, setCode, latestCode] = useLatestState(() => routeInvite || (rememberedInvite() ?? ''));
  const [isUnknown, setUnknown] = useState(false);
  // Holds the code of the newest check. A ref is enough, since nothing drawn depends on it.
  const lastAsked = useRef('');

  const change = (text: string) => {
    const typed = text.toUpperCase();
    setCode(typed);
    setUnknown(false);
    // Forgetting the question makes an answer still under way fail the comparison in `check`, and
    // lets the same code be asked again after an edit.
    lastAsked.current = '';
    if (isInviteCode(typed)) rememberInvite(typed);
    else clearSpentInvite();
  };

  /** Shows an error only when the service says that the code is unknown. The code is still sent with the sign-up. */
  const check = async () => {
    const asked = normaliseInviteCode(latestCode());
    // Blur and submit can both fire for one entry; the second finds its code already asked and
    // stops.
    if (!isInviteCode(asked) || asked === lastAsked.current) return;
    lastAsked.current = asked;
    const exists = await checkReferralCode(asked);
    // Compared with `false` exactly, so an answer that is merely missing is not shown as an
    // unknown code.
    if (lastAsked.current === asked) setUnknown(exists === false);
  };

  return (
    <View style={styles.group}>
      <AuthTextField
        heading="Have an invite code? (optional)"
        accessibilityLabel="Invite code, optional"
        label="Enter your friend's invite code"
        value={code}
        onChangeText={change}
        onBlur={() => void check()}
        onSubmitEditing={() => void check()}
        error={isUnknown}
        autoCapitalize="characters"
        autoCorrect={false}
        autoComplete="off"
        returnKeyType="done"
      />
      {isUnknown ? <FieldMessage text="We could not find that code. Check it with your friend." /> : null}
      <AppText size={13} muted>
        It counts whichever way you sign up: with Google, Facebook or your email. Invite codes are for new accounts
        only.
      </AppText>
    </View>
  );
}

const styles = StyleSheet.create({
  group: { gap: 8 },
});
