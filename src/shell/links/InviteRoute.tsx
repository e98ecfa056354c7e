/*
 * Decides from the session what an invite link leads to. While signed out, the effect saves a
 * valid code and moves on to sign-up, with the spinner shown meanwhile. While signed in, the
 * loaded referral picks between the claim card, a load failure and a refusal, and a finished claim
 * switches the page to its confirmation.
 */
import { router, useLocalSearchParams } from 'expo-router';
import { useEffect, useState } from 'react';
import { ActivityIndicator, ScrollView, StyleSheet, View } from 'react-native';

import { isInviteCode, normaliseInviteCode, rememberInvite } from '@/core/analytics/signupMemory';
import { selectAuthToken } from '@/core/auth/authSlice';
import { fetchReferral } from '@/home/referralApi';
import { InviteClaimCard } from '@/home/referrals/InviteClaimCard';
import { AppText } from '@/kit/controls/AppText';
import { Touchable } from '@/kit/controls/Touchable';
import { LoadFailure } from '@/kit/data/LoadFailure';
import { useLoad } from '@/kit/data/useLoad';
import { useAppTheme } from '@/kit/theme/useAppTheme';
import { PageMeta } from '@/kit/web/PageMeta';
import { useAppSelector } from '@/store/hooks';

import { leaveFor } from './leaveFor';

/** The route of a referral link: passes the code to sign-up, or offers it to a player who may still claim one. */
export function InviteRoute() {
  const { colors } = useAppTheme();
  const params = useLocalSearchParams<{ ref?: string; referral_code?: string; code?: string }>();
  // `||` instead of `??` lets an empty parameter fall through: `?ref=&code=ab12` still yields the
  // code ab12.
  const code = normaliseInviteCode(params.ref || params.referral_code || params.code || '');
  const isLoggedIn = useAppSelector((state) => state.auth.isLoggedIn);
  const token = useAppSelector(selectAuthToken);
  // Holds the claimed code instead of a flag, so a link with another code doesn't inherit the
  // confirmation.
  const [claimed, setClaimed] = useState<string>();
  const load = useLoad(
    async (sessionToken) => {
      const answer = await fetchReferral(sessionToken);
      // The card reads the code when it is first drawn.
      if (answer.data.claim?.eligible && isInviteCode(code)) rememberInvite(code);
      return answer;
    },
    [code],
  );
  // Signed out counts as loading because the effect below is about to leave. Without a token the
  // load's status is not waited for.
  const isLoading = !isLoggedIn || (token && load.status === 'loading');
  const claim = load.data?.claim;

  useEffect(() => {
    if (isLoggedIn) return;
    const isValid = isInviteCode(code);
    if (isValid) rememberInvite(code);
    // An invalid code is not passed on, and sign-up opens without `ref`. `replace` takes this page
    // out of the history, so going back doesn't redirect again.
    router.replace({ pathname: '/auth/sign-up', params: isValid ? { ref: code } : {} });
  }, [isLoggedIn, code]);

  if (isLoading) {
    return (
      <View style={[styles.loading, { backgroundColor: colors.background }]}>
        <PageMeta title="You are invited to Brevanto" canonicalPath="/invite" noindex />
        <ActivityIndicator size="large" color={colors.primary} accessibilityLabel="Loading" />
      </View>
    );
  }
  // The confirmation is tested first, because the claim that was loaded earlier may still say
  // eligible.
  return (
    <ScrollView style={{ backgroundColor: colors.background }} contentContainerStyle={styles.column}>
      {claimed === code ? (
        <AppText role="status" size={16} center>
          Your invite code has been added.
        </AppText>
      ) : load.status === 'failed' ? (
        <LoadFailure load={load} place="content" />
      ) : claim?.eligible ? (
        <InviteClaimCard token={token ?? ''} until={claim.until ?? null} onClaimed={() => setClaimed(code)} />
      ) : (
        <AppText role="alert" size={16} center>
          You already have an account, so this invite can&apos;t be used. Invite links are for new players.
        </AppText>
      )}
      <Touchable onPress={() => leaveFor('/user/home')} style={[styles.button, { backgroundColor: colors.primary }]}>
        <AppText weight="semiBold" size={16} color="onPrimary">
          Go to Home
        </AppText>
      </Touchable>
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  loading: { flex: 1, alignSelf: 'stretch', alignItems: 'center', justifyContent: 'center' },
  column: {
    flexGrow: 1,
    width: '100%',
    maxWidth: 520,
    alignSelf: 'center',
    alignItems: 'center',
    justifyContent: 'center',
    padding: 20,
    gap: 16,
  },
  button: { minHeight: 44, paddingHorizontal: 28, paddingVertical: 12, borderRadius: 12, justifyContent: 'center' },
});
