/*
 * Draws the form for asking to close an account: what will be erased, what is kept, the inputs and
 * the button. It holds no state of its own. The typed text and the errors come from closure, while
 * state decides which secrets are asked for and how many days are announced. Edits go back through
 * closure.type, and the button runs closure.close.
 */
import { MarkedList } from '@/account/MarkedList';
import { NoteCard } from '@/account/NoteCard';
import { AppText } from '@/kit/controls/AppText';
import { Button } from '@/kit/controls/Button';
import { TextField } from '@/kit/controls/TextField';

import { type AccountDeletionState, REASON_MAX } from './deletionTypes';
import { type AccountClosure, CONFIRM_WORD } from './useAccountClosure';

/**
 * Used when the service gives no grace_days; a 0 from it is kept, since ?? steps in for null and
 * undefined alone.
 */
const DEFAULT_GRACE_DAYS = 30;

/**
 * Fixed wording, not read from the service, so it has to be changed by hand when the set of erased
 * data changes.
 */
const DELETED = [
  'Your name, username, email address and phone number',
  'Your profile photo and date of birth',
  'Your password, PIN, 2FA and biometric setup',
  'Your saved bank details for withdrawals',
  'Your saved game progress and notification settings',
  'The text of messages you sent in chat',
];

/**
 * The caption under the two lists refers to these lines and says how long they are held, so the
 * texts must agree.
 */
const KEPT = [
  'Your transaction history — deposits, entries, prizes, withdrawals',
  'Your identity-verification records, if you completed KYC',
  'Tournament results, because other players’ standings were worked out from them',
];

/**
 * The password and PIN inputs depend on the same two flags as the checks in useAccountClosure, so
 * nobody is stopped over an input that isn't drawn. The button can be pressed while the form is
 * incomplete: isComplete changes its look, and close then reports the first gap.
 */
export function ClosureForm({
  state,
  closure,
}: {
  readonly state: AccountDeletionState;
  readonly closure: AccountClosure;
}) {
  const days = state.grace_days ?? DEFAULT_GRACE_DAYS;
  // Spread into each TextField. For 'reason' it gives fields.reason and a handler that calls
  // closure.type('reason', text).
  const input = (field: keyof AccountClosure['fields']) => ({
    value: closure.fields[field],
    onChangeText: (text: string) => closure.type(field, text),
  });
  return (
    <>
      <NoteCard icon="time-outline" title={`Your account closes in ${days} days`}>
        <AppText muted>
          {`We hold the request for ${days} days so you can change your mind, and so nobody else can close your account before you notice. Sign back in any time before then to cancel. After that it cannot be undone.`}
        </AppText>
      </NoteCard>
      <MarkedList title="What gets deleted" icon="close-circle" color="errorText" lines={DELETED} />
      <MarkedList title="What we have to keep" icon="lock-closed" color="mutedText" lines={KEPT} />
      <AppText variant="caption" muted>
        These two timings are not the same clock. Your account and everything above is erased on the date we give you.
        The records here then survive it for 7 years, because the law covering money services requires it and we cannot
        shorten that on request — but from that date they are no longer linked to your name, email or phone number.
      </AppText>
      <TextField
        {...input('reason')}
        label="Why are you leaving? (optional)"
        placeholder="This helps us fix what pushed you away"
        multiline
        numberOfLines={3}
        maxLength={REASON_MAX}
      />
      {state.requires_password ? (
        <TextField
          {...input('password')}
          label="Your password"
          placeholder="Enter your password"
          secret={{ shown: false }}
          error={closure.errorOf('password')}
        />
      ) : null}
      {state.requires_pin ? (
        <TextField
          {...input('pin')}
          label="Your PIN"
          placeholder="Enter your PIN"
          keyboardType="number-pad"
          secret={{ shown: false }}
          error={closure.errorOf('pin')}
        />
      ) : null}
      <TextField
        {...input('confirm')}
        label={`Type ${CONFIRM_WORD} to confirm`}
        placeholder={CONFIRM_WORD}
        autoCapitalize="characters"
        autoCorrect={false}
      />
      <Button
        label="Close my account"
        variant={closure.isComplete ? 'danger' : 'dangerOutline'}
        busy={closure.busy}
        onPress={closure.close}
      />
      <AppText variant="caption" muted center>
        You will be signed out. Deleting the app on its own does not close your account — this is the only thing that
        does.
      </AppText>
    </>
  );
}
