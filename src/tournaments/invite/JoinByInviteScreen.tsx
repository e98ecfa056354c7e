/*
 * Draws one panel for each phase of an invite lookup. The hook owns the request, the slow timer
 * and the automatic forwarding, while the panel only turns its result into texts and buttons. An
 * open invite is normally forwarded by the hook, and its button does the same by hand.
 */
import { router } from 'expo-router';
import { ActivityIndicator, StyleSheet, View } from 'react-native';

import { AppText } from '@/kit/controls/AppText';
import { Screen } from '@/kit/controls/Screen';
import { useHierarchicalBack } from '@/kit/controls/useHierarchicalBack';
import { EmptyState } from '@/kit/data/EmptyState';
import { space } from '@/kit/theme/tokens';
import { useAppTheme } from '@/kit/theme/useAppTheme';
import { closedReason, inviteHeadline, inviteLine } from '@/tournaments/inviteTexts';

import { openInvite, useInviteLookup } from './useInviteLookup';

/** Where an invite link or code lands. Most players see it only for a moment, on their way to the group. */
export function JoinByInviteScreen({ code }: { readonly code: string }) {
  return (
    <Screen scroll contentStyle={styles.centre}>
      <InvitePanel code={code} />
    </Screen>
  );
}

/**
 * The hooks all run before the switch, since React needs them in the same order on every render
 * whatever the phase. That is also why the back handler is made here and not inside a button.
 */
function InvitePanel({ code }: { readonly code: string }) {
  const { colors } = useAppTheme();
  const { lookup, tryAgain } = useInviteLookup(code);
  const back = { label: 'Back', onPress: useHierarchicalBack('/user/home') };
  const retry = [{ label: 'Try again', onPress: tryAgain }, back];

  // The phase narrows the type: an error text exists only in 'unanswered' and 'error', and an
  // invite only in 'ready'.
  switch (lookup.phase) {
    case 'loading':
      return (
        <View style={styles.loading}>
          <ActivityIndicator size="large" color={colors.accent} aria-label="Loading" />
          <AppText muted>Looking up your invite…</AppText>
        </View>
      );
    // The request is still running in this phase. If its answer arrives, the panel moves on
    // without a press.
    case 'slow':
      return (
        <EmptyState
          icon="cloud-offline-outline"
          iconColor="cta"
          title="This is taking longer than usual"
          text="Check your connection, then try again."
          actions={retry}
        />
      );
    case 'unanswered':
      return (
        <EmptyState
          icon="cloud-offline-outline"
          iconColor="cta"
          title="Couldn't open your invite"
          text={lookup.error}
          actions={retry}
        />
      );
    // Covers more than a refused code: the hook also reports a missing code and a signed-out
    // player this way, each with its own text.
    case 'error':
      return (
        <EmptyState
          icon="alert-circle-outline"
          iconColor="danger"
          title="Invite not found"
          text={lookup.error}
          actions={retry}
        />
      );
    case 'ready': {
      const { invite } = lookup;
      // With neither flag there is nowhere to forward to. A retry isn't offered here, only today's
      // games and the way back.
      if (!invite.is_member && !invite.can_join) {
        return (
          <EmptyState
            icon="time-outline"
            iconColor="cta"
            title="This game is closed"
            text={`${inviteHeadline(invite)}\n\n${closedReason(invite)}`}
            actions={[{ label: "See today's games", onPress: () => router.navigate('/user/tournaments') }, back]}
          />
        );
      }
      // Seen only until the hook's effect has forwarded the player. The button calls the same
      // openInvite, so both ways lead to the same route.
      return (
        <EmptyState
          icon="game-controller"
          title={invite.is_member ? 'Opening your game…' : 'Opening the invite…'}
          text={inviteLine(invite)}
          actions={[{ label: invite.is_member ? 'Open the lobby' : 'Open', onPress: () => openInvite(code, invite) }]}
        />
      );
    }
  }
}

const styles = StyleSheet.create({
  centre: { justifyContent: 'center' },
  loading: { alignItems: 'center', gap: space.lg },
});
