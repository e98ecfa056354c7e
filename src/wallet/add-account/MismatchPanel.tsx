/*
 * Explains that the bank's holder name differs from the player's legal name and offers the ways
 * forward. The state and actions come from the review part of useSaveAccount: typing goes to
 * setReason, and the button calls ask, which checks the reason before it sends anything.
 */
import { router } from 'expo-router';

import { AppText } from '@/kit/controls/AppText';
import { Button } from '@/kit/controls/Button';
import { Card } from '@/kit/controls/Card';
import { TextField } from '@/kit/controls/TextField';
import { space } from '@/kit/theme/tokens';
import { EDIT_PROFILE_HREF } from '@/wallet/legalName';

import { MIN_REASON_LENGTH, type useSaveAccount } from './useSaveAccount';

/**
 * Derived from the hook's return type, so that AccountDetailsStep can spread review straight into
 * the panel and a change to the hook shows up here as a type error.
 */
type Props = ReturnType<typeof useSaveAccount>['review'] & { readonly busy: boolean };

/** Shows after the bank has named another holder: correct the profile, or explain and ask for a review. */
export function MismatchPanel({ mismatch, reason, reasonError, setReason, ask, busy }: Props) {
  if (!mismatch) return null;
  // Drives the hint alone. The button stays enabled for a short reason, and ask then answers with
  // reasonError. Spaces at the ends do not count: " too short " has 11 characters but counts as 9,
  // below the minimum of 10.
  const isShort = reason.trim().length < MIN_REASON_LENGTH;
  // When isLocked is set, the button for editing the profile is left out and asking for a review
  // is the one action left.
  return (
    <Card tint="error" gap={space.md}>
      <AppText variant="heading" color="errorText" role="alert">
        This account isn&apos;t in your name
      </AppText>
      <AppText>
        The bank says it belongs to {mismatch.holderName || 'someone else'}, and your legal name is{' '}
        {mismatch.legalName || '—'}.
      </AppText>
      {mismatch.isLocked ? null : (
        <Button
          variant="secondary"
          size="medium"
          label="My profile name is wrong — edit it"
          onPress={() => router.push(EDIT_PROFILE_HREF)}
        />
      )}
      <AppText size={13}>
        Is it still your own account — your business account, a joint account, or one in a former or married name? Ask
        us to check it. Accounts that belong to someone else, such as a friend or relative, are refused.
      </AppText>
      <AppText size={13}>
        It won&apos;t appear when you withdraw until it is approved, usually within 24 hours. You can still withdraw to
        an account in your name meanwhile.
      </AppText>
      <TextField
        multiline
        accessibilityLabel="Why is this account yours"
        placeholder="Why is this account yours? e.g. my business account"
        maxLength={300}
        value={reason}
        onChangeText={setReason}
        error={reasonError}
        hint={isShort ? `A short reason is needed (at least ${MIN_REASON_LENGTH} characters).` : null}
      />
      <Button variant="outline" label="Ask for a review" disabled={busy} onPress={ask} />
    </Card>
  );
}
