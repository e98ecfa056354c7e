/*
 * Shows the legal name on record and lets the player confirm it or go to the profile to edit it.
 * The component draws the panel, while useLegalNameConfirm holds the logic and reports success in
 * two ways: after the confirm request succeeds, or when a refreshed profile needs no confirmation.
 * Without a usable name there is nothing to confirm, so only the way to the profile is offered.
 */
import { useRouter } from 'expo-router';
import { useEffect, useEffectEvent } from 'react';
import { StyleSheet, View } from 'react-native';

import { confirmLegalName } from '@/account/profileApi';
import { useProfileRefresh, useUserRecord } from '@/account/useUserRecord';
import { AppText } from '@/kit/controls/AppText';
import { Button } from '@/kit/controls/Button';
import { Card } from '@/kit/controls/Card';
import { IconBadge } from '@/kit/controls/IconBadge';
import { useAction } from '@/kit/data/useAction';
import { useDoubleTapShield } from '@/kit/messages/DoubleTapShield';
import { ErrorBanner } from '@/kit/messages/ErrorBanner';
import { space } from '@/kit/theme/tokens';

import { EDIT_PROFILE_HREF, hasUsableName, legalNameOf, needsLegalNameConfirm } from './legalName';

type Props = {
  /**
   * Selects only the explanatory sentence from WHY; the request and the checks are the same for
   * both purposes.
   */
  readonly purpose: 'static' | 'payout';
  /** The name is confirmed, or a fresh profile shows that it already was. It may be called more than once. */
  readonly onConfirmed: () => void;
};

const WHY = {
  static: 'Your BVN is checked against this name.',
  payout: 'Withdrawals can only go to bank accounts in this name.',
} as const;

/** Asks the player to confirm the legal name. It has no frame: put it in a scrolling screen. */
export function LegalNameConfirm({ purpose, onConfirmed }: Props) {
  const router = useRouter();
  const { user, confirm } = useLegalNameConfirm(onConfirmed);
  // Decides the whole choice of buttons: when false, the confirm button is absent and the profile
  // button turns from outline to primary, since it is then the only way on.
  const isUsable = hasUsableName(user);
  // The second tap of a double tap on the button that led here would go on to the profile.
  useDoubleTapShield(true);

  return (
    <View style={styles.panel}>
      <IconBadge icon="id-card-outline" size={64} round style={styles.icon} />
      <AppText variant="title" size={20} header center>
        Is this your name exactly as on your bank account?
      </AppText>
      <Card gap={space.xs} tint="primary">
        <AppText variant="caption" muted center>
          Legal name
        </AppText>
        <AppText variant="heading" size={20} center>
          {isUsable ? legalNameOf(user) : 'Not added yet'}
        </AppText>
      </Card>
      <AppText muted center>
        {`${WHY[purpose]} Once your bank account or BVN confirms it, it is locked to protect your money, and only support can change it.`}
      </AppText>
      <ErrorBanner error={confirm.error} />
      {isUsable ? <Button label="Yes, that's my name" busy={confirm.busy} onPress={confirm.run} /> : null}
      <Button
        label={isUsable ? 'No, edit it in Profile' : 'Add my name in Profile'}
        variant={isUsable ? 'outline' : 'primary'}
        disabled={confirm.busy}
        onPress={() => router.push(EDIT_PROFILE_HREF)}
      />
    </View>
  );
}

/**
 * Both paths can fire for one confirmation: the action calls onConfirmed itself, and the merged
 * record may then make isSettled true, which calls it again through the effect. Callers must
 * therefore tolerate repeats.
 */
function useLegalNameConfirm(onConfirmed: () => void) {
  const { user, token, merge, refresh } = useUserRecord();
  // The record alone is not enough: until the refresh reports 'ready', it may be an older copy,
  // and the screen must not be skipped on the strength of that.
  const isSettled = useProfileRefresh().status === 'ready' && !needsLegalNameConfirm(user);

  // Wrapped as an effect event so that the effect calls the latest callback without depending on
  // it. As a dependency, an inline function from the parent would run the effect again on each
  // render while isSettled is true.
  const skip = useEffectEvent(onConfirmed);
  useEffect(() => {
    if (isSettled) skip();
  }, [isSettled]);

  const confirm = useAction(
    async () => {
      // The order matters: the response is merged into the user record before the caller moves on.
      // If the request throws, neither the merge nor onConfirmed happens, and the player stays
      // here.
      merge((await confirmLegalName(token)).data);
      onConfirmed();
    },
    { fallback: "Couldn't confirm your name. Please try again.", recheck: () => refresh() },
  );

  return { user, confirm };
}

const styles = StyleSheet.create({
  panel: { gap: space.md, paddingTop: space.sm },
  icon: { alignSelf: 'center' },
});
