/*
 * Asks the player for a date of birth, or says that one is on file. The link's two parameters
 * steer it: `reason` picks the wording and `next` goes to useDateOfBirthForm, which holds all the
 * state. Its `showsForm` switches the card, the input and the footer button together, so there is
 * nothing to save while the stored date is shown. Pressing the correction button calls `correct`,
 * which turns `showsForm` on again; a save that succeeds turns the correction off and moves on.
 */
import { useLocalSearchParams } from 'expo-router';

import { ACCOUNT_ROUTE } from '@/account/accountRoutes';
import { MIN_AGE_YEARS } from '@/account/ageRules';
import { DateOfBirthField } from '@/account/DateOfBirthField';
import { paramText } from '@/core/links/paramText';
import { AppText } from '@/kit/controls/AppText';
import { Button } from '@/kit/controls/Button';
import { Card } from '@/kit/controls/Card';
import { IconBadge } from '@/kit/controls/IconBadge';
import { IconLine } from '@/kit/controls/IconLine';
import { Screen } from '@/kit/controls/Screen';
import { ErrorBanner } from '@/kit/messages/ErrorBanner';
import { space } from '@/kit/theme/tokens';

import { useDateOfBirthForm } from './useDateOfBirthForm';

/** What the player was about to do, by the link's `reason`. */
const PURPOSES = new Map([
  ['deposit', 'add money to your wallet'],
  ['withdrawal', 'withdraw'],
  ['tournament', 'enter a paid tournament'],
]);

/**
 * Keeps no state of its own: what the player types and the errors come back from the hook on the
 * next render.
 */
export function DateOfBirthScreen() {
  const params = useLocalSearchParams();
  // `next` is passed on as it came from the link; the hook tests it against its path pattern
  // before it navigates there.
  const form = useDateOfBirthForm(paramText(params.next));
  // Completes the sentence "Before you can …", so each text has to start with a bare verb. A
  // reason that is not in the map, or none, gives 'join paid games'.
  const purpose = PURPOSES.get(paramText(params.reason)) ?? 'join paid games';

  return (
    <Screen
      narrow
      title="Confirm your age"
      fallbackHref={ACCOUNT_ROUTE}
      scroll
      contentStyle={{ gap: space.lg }}
      footer={form.showsForm ? <Button label="Save and continue" busy={form.saving} onPress={form.save} /> : null}
    >
      <ErrorBanner error={form.bannerError} />
      {form.showsForm ? (
        <>
          <Card gap={space.md}>
            <IconBadge icon="shield-checkmark-outline" size={48} />
            <AppText variant="heading">{`Before you can ${purpose}, we need to confirm your age.`}</AppText>
            <AppText muted>
              {`You must be ${MIN_AGE_YEARS} or over to deposit, withdraw, or enter a paid tournament. Free practice and free tournaments stay open either way. Your birth year stays private: other players never see your date of birth, and our support team sees only the day and month.`}
            </AppText>
          </Card>
          <DateOfBirthField value={form.value} onChange={form.change} error={form.fieldError ?? false} />
          <IconLine icon="information-circle-outline">
            {form.isCorrecting
              ? 'This is your one self-service correction. Check it carefully — any later change goes through support.'
              : 'Check it before you save. You can correct it once yourself later; after that, changes go through support.'}
          </IconLine>
        </>
      ) : (
        <Card gap={space.md}>
          <IconBadge icon="checkmark-circle" color="success" size={48} />
          <AppText>
            {form.canCorrect
              ? 'Your date of birth is on file. If it is wrong, you can correct it once yourself.'
              : 'Your date of birth is on file. Contact support if it needs correcting.'}
          </AppText>
          {form.canCorrect ? (
            <Button label="Correct my date of birth" variant="outline" size="medium" onPress={form.correct} />
          ) : null}
        </Card>
      )}
    </Screen>
  );
}
