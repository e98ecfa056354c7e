/*
 * Lets a player choose or change the team name, with the fixed prefix drawn in front of the field
 * so that only the rest is typed. Text, checks and saving all live in `useTeamNameForm`; the
 * screen passes edits to `change` and calls `save` from both the footer button and the keyboard's
 * done key.
 */
import { ACCOUNT_ROUTE } from '@/account/accountRoutes';
import { NoteCard } from '@/account/NoteCard';
import { AppText } from '@/kit/controls/AppText';
import { Button } from '@/kit/controls/Button';
import { Screen } from '@/kit/controls/Screen';
import { TextField } from '@/kit/controls/TextField';
import { ErrorBanner } from '@/kit/messages/ErrorBanner';
import { space } from '@/kit/theme/tokens';

import { TEAM_NAME_PREFIX, useTeamNameForm } from './useTeamNameForm';

export function TeamNameScreen() {
  const form = useTeamNameForm();
  // A failed save shows its message in one place: at the field if it concerns the name, otherwise
  // in the banner. The preview is hidden while the field has an error, and also for an empty name,
  // where it is an empty string.
  return (
    <Screen
      narrow
      title="Team name"
      fallbackHref={ACCOUNT_ROUTE}
      scroll
      contentStyle={{ gap: space.lg }}
      footer={<Button label={form.isSaved ? 'Saved' : 'Save team name'} busy={form.busy} onPress={form.save} />}
    >
      <ErrorBanner error={form.bannerError} />
      <NoteCard icon="shield-checkmark-outline" title={form.hasName ? 'Your team name' : 'Choose your team name'}>
        <AppText muted>
          You are on the Brevanto team, so players see you by your team name everywhere: chat, messages, leaderboards
          and posts. Your personal name is never shown.
        </AppText>
      </NoteCard>
      <TextField
        label="Team name"
        accessibilityLabel={`Team name after ${TEAM_NAME_PREFIX}`}
        leading={<AppText variant="strong">{TEAM_NAME_PREFIX}</AppText>}
        placeholder="Ada"
        autoCapitalize="words"
        autoCorrect={false}
        returnKeyType="done"
        value={form.value}
        onChangeText={form.change}
        onSubmitEditing={form.save}
        error={form.fieldError}
        hint="Your team name is Brevanto_ followed by 2 to 16 letters or numbers, e.g. Brevanto_Ada."
      />
      {form.preview && !form.fieldError ? (
        <AppText muted>
          Players will see: <AppText weight="bold">{form.preview}</AppText>
        </AppText>
      ) : null}
    </Screen>
  );
}
