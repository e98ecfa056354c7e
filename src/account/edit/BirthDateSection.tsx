/*
 * Shows the stored date of birth read-only, or a prompt to add one when there is none. The date is
 * never edited here: both the adding and the correcting link push the separate date-of-birth
 * screen. The one piece of state is whether the year is visible, and maskedDateOfBirth turns that
 * into the text.
 */
import { router } from 'expo-router';
import { useState } from 'react';
import { View } from 'react-native';

import { DATE_OF_BIRTH_ROUTE } from '@/account/dateOfBirthGate';
import type { AuthUser } from '@/core/auth/authSlice';
import { AppText } from '@/kit/controls/AppText';
import { Card } from '@/kit/controls/Card';
import { IconLine } from '@/kit/controls/IconLine';
import { ListRow } from '@/kit/controls/ListRow';
import { TextField } from '@/kit/controls/TextField';
import { Touchable } from '@/kit/controls/Touchable';
import { space } from '@/kit/theme/tokens';

import { maskedDateOfBirth } from './profileForm';

/** The date of birth with its year hidden, and the way to the screen that changes it. */
export function BirthDateSection({ user }: { readonly user: AuthUser }) {
  // Local to this section, so the year is hidden again whenever the section is mounted anew.
  const [showsYear, setShowsYear] = useState(false);
  // Trimmed first, so a date of nothing but spaces counts as missing, just as null does.
  const stored = user.date_of_birth?.trim();
  if (!stored) {
    return (
      <View style={{ gap: space.sm }}>
        <AppText variant="label">Date of birth</AppText>
        <DateLink title="Add your date of birth" />
        <AppText variant="caption" muted>
          Required before you can deposit, withdraw, or enter a paid tournament.
        </AppText>
      </View>
    );
  }
  // `date_of_birth_can_correct` decides both the hint and the link. Keep them together, since the
  // hint tells the player to tap the link below.
  return (
    <View style={{ gap: space.md }}>
      <TextField
        label="Date of birth"
        editable={false}
        value={maskedDateOfBirth(stored, showsYear)}
        hint={
          user.date_of_birth_can_correct
            ? 'Wrong date? You can correct it once — tap "Correct" below.'
            : 'Contact support if your date of birth needs correcting.'
        }
      />
      <Touchable label={showsYear ? 'Hide birth year' : 'Show birth year'} onPress={() => setShowsYear(!showsYear)}>
        <IconLine icon={showsYear ? 'eye-off-outline' : 'eye-outline'} iconColor="accent">
          <AppText variant="caption" weight="semiBold" color="accent">
            {showsYear ? 'Hide year' : 'Show year'}
          </AppText>
          {' · only you can see it; other players never do'}
        </IconLine>
      </Touchable>
      {user.date_of_birth_can_correct ? <DateLink title="Correct date of birth" /> : null}
    </View>
  );
}

/**
 * Pushes the route without `reason` or `next`, so that screen uses its general wording and leaves
 * for the account after a save.
 */
function DateLink({ title }: { readonly title: string }) {
  return (
    <Card padding={0}>
      <ListRow icon="calendar-outline" title={title} onPress={() => router.push(DATE_OF_BIRTH_ROUTE)} />
    </Card>
  );
}
