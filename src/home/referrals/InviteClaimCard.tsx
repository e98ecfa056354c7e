/*
 * Lets an invited player enter a friend's code and then replaces the form with a confirmation. The
 * field starts with the remembered invite, if there is one, and typing keeps it to capital letters
 * and digits. Submitting by keyboard or button runs the same action, which sends the code and
 * calls `finish`. That sets the referrer, whose presence alone decides which of the two cards is
 * shown, and tells the parent.
 */
import { useState } from 'react';
import { StyleSheet } from 'react-native';

import { clearSpentInvite, rememberedInvite } from '@/core/analytics/signupMemory';
import { formatMoment } from '@/core/time/dateTexts';
import { claimReferral, fetchReferral } from '@/home/referralApi';
import { AppText } from '@/kit/controls/AppText';
import { Button } from '@/kit/controls/Button';
import { Card } from '@/kit/controls/Card';
import { IconLine } from '@/kit/controls/IconLine';
import { Row } from '@/kit/controls/Row';
import { TextField } from '@/kit/controls/TextField';
import { useAction } from '@/kit/data/useAction';

type Props = {
  readonly token: string;
  /** The last moment for a claim, as ISO-8601 text. */
  readonly until: string | null;
  readonly onClaimed: () => void;
};

const MAX_CODE_LENGTH = 24;

/** Where a player who was invited adds the friend's code, once. */
export function InviteClaimCard({ token, until, onClaimed }: Props) {
  // The initialiser is a function, so the remembered invite is read on the first render only and
  // cannot overwrite what the player types later.
  const [code, setCode] = useState(() => rememberedInvite() ?? '');
  const [referrer, setReferrer] = useState<string | null>(null);
  // Runs for a claim that succeeded and is also what the recheck hands back, where no name is
  // known. The name is therefore optional, and "your friend" fills in for a null or empty one.
  // That fallback matters, because an empty referrer would leave the form on screen.
  function finish(name?: string | null) {
    clearSpentInvite();
    setReferrer(name || 'your friend');
    onClaimed();
  }

  // The recheck loads the summary again to learn whether the player can still claim. It yields
  // false while `eligible` is set, and `finish` once it is not, which covers a claim that was
  // recorded although its answer got lost. A summary without a `claim` counts as no longer
  // eligible.
  const claim = useAction(
    async () => {
      // Thrown inside the action, so an empty field is reported through `claim.error` like any
      // failed request, and nothing is sent.
      if (!code) throw new Error('Enter the invite code your friend shared.');
      const { referrer_name } = await claimReferral(token, code);
      finish(referrer_name);
    },
    { recheck: async () => !(await fetchReferral(token)).data.claim?.eligible && finish },
  );

  // Removes spaces, dashes and other signs, so a pasted "ab-12 c" becomes "AB12C". The old error
  // is cleared because it was about the previous text.
  function type(text: string) {
    setCode(text.replace(/[^a-z0-9]/gi, '').toUpperCase());
    claim.clearError();
  }

  // Stands after all the hooks, since the card switches from form to confirmation while mounted.
  if (referrer) {
    return (
      <Card tint="successBright" style={styles.card}>
        <IconLine icon="checkmark-circle" variant="strong" color="onBackground" iconColor="successText" role="status">
          Invite code added
        </IconLine>
        <AppText size={13}>{`${referrer} gets the credit when you make your first deposit.`}</AppText>
      </Card>
    );
  }
  // An empty text drops the "until" clause, and the sentence then ends at "deposit".
  const lastDay = formatMoment(until, { weekday: 'short', day: 'numeric', month: 'short' }, 'en-GB');
  return (
    <Card style={styles.card}>
      <IconLine icon="person-add-outline" variant="strong" color="onBackground" iconColor="accent" header>
        Were you invited?
      </IconLine>
      <AppText size={13} muted>
        {`Add your friend's invite code so they get the credit. You can do this once, before your first deposit${lastDay && `, until ${lastDay}`}.`}
      </AppText>
      <Row align="flex-start">
        <TextField
          accessibilityLabel="Your friend's invite code"
          placeholder="Invite code"
          value={code}
          onChangeText={type}
          onSubmitEditing={() => void claim.run()}
          error={claim.error}
          readOnly={claim.busy}
          maxLength={MAX_CODE_LENGTH}
          autoCapitalize="characters"
          autoCorrect={false}
          returnKeyType="done"
          containerStyle={styles.field}
        />
        <Button
          label="Add"
          accessibilityLabel="Add invite code"
          size="medium"
          busy={claim.busy}
          onPress={claim.run}
          style={styles.add}
        />
      </Row>
    </Card>
  );
}

const styles = StyleSheet.create({ card: { alignSelf: 'stretch' }, field: { flex: 1 }, add: { minHeight: 48 } });
