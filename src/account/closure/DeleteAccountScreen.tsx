/*
 * Shows where an account stands on its way to being closed and offers the next step.
 * useAccountClosure loads the state and owns the actions; CurrentView picks one view from that
 * state: scheduled, already closed, blocked, or the form. When an action changes the state, the
 * view follows by itself, with no navigation. Errors appear in the toolbar above it.
 */
import { router } from 'expo-router';

import { ACCOUNT_ROUTE } from '@/account/accountRoutes';
import { NoteCard } from '@/account/NoteCard';
import { counted } from '@/core/text/counted';
import { formatMoment } from '@/core/time/dateTexts';
import { AppText } from '@/kit/controls/AppText';
import { Button } from '@/kit/controls/Button';
import { Card } from '@/kit/controls/Card';
import { ListRow } from '@/kit/controls/ListRow';
import { Screen } from '@/kit/controls/Screen';
import { Skeleton } from '@/kit/data/Skeleton';
import { ErrorBanner } from '@/kit/messages/ErrorBanner';
import { space } from '@/kit/theme/tokens';

import { ClosureForm } from './ClosureForm';
import type { AccountDeletionState, DeletionBlocker } from './deletionTypes';
import { type AccountClosure, useAccountClosure } from './useAccountClosure';

type ViewProps = { readonly state: AccountDeletionState; readonly closure: AccountClosure };

export function DeleteAccountScreen() {
  const closure = useAccountClosure();
  // A failed load is shown ahead of a failed action, with a retry and no way to dismiss it.
  const { status, bannerError } = closure;
  return (
    <Screen
      narrow
      title="Delete my account"
      fallbackHref={ACCOUNT_ROUTE}
      // Above the scroll, so the button at the foot of the long form can't hide its error.
      toolbar={
        status.error ? (
          <ErrorBanner error={status.error} onRetry={closure.checkAgain} dismissible={false} />
        ) : bannerError ? (
          <ErrorBanner error={bannerError} />
        ) : null
      }
      scroll
      contentStyle={{ gap: space.lg }}
    >
      {status.status === 'loading' ? <Skeleton count={3} height={140} /> : null}
      {status.data ? <CurrentView state={status.data} closure={closure} /> : null}
    </Screen>
  );
}

/**
 * The order counts: a scheduled or finished closure is settled before eligibility is looked at, so
 * blockers can't hide it.
 */
function CurrentView({ state, closure }: ViewProps) {
  if (state.status === 'PENDING') return <Scheduled state={state} closure={closure} />;
  if (state.status === 'ANONYMISED') {
    return (
      <NoteCard icon="lock-closed-outline" color="warning" title="This account has been closed">
        <AppText muted>Contact support if you think this is a mistake.</AppText>
      </NoteCard>
    );
  }
  // Both parts are needed. An ineligible state without blockers would give an empty list here, so
  // it goes on to the form, where a refused request can still bring blockers and lead back to this
  // view.
  if (!state.eligible && state.blockers?.length) {
    return (
      <>
        <AppText>Before your account can be closed, there are a couple of things to sort out.</AppText>
        {state.blockers.map((blocker) => (
          <BlockerRow key={blocker.code} {...blocker} />
        ))}
        <Button label="Check again" variant="text" onPress={closure.checkAgain} />
      </>
    );
  }
  return <ClosureForm state={state} closure={closure} />;
}

/**
 * push keeps this screen in the history, and the hook loads the state again on focus, so a blocker
 * settled elsewhere can be gone on return. Without a deep_link the row gets no press handler.
 */
function BlockerRow({ message, deep_link }: DeletionBlocker) {
  return (
    <Card padding={0}>
      <ListRow
        icon="warning-outline"
        iconColor="warning"
        title={<AppText>{message}</AppText>}
        onPress={deep_link ? () => router.push(deep_link) : undefined}
      />
    </Card>
  );
}

function Scheduled({ state, closure }: ViewProps) {
  return (
    <>
      <NoteCard icon="time-outline" color="warning" title="Your account is scheduled to close">
        <AppText>{closingSentence(state)}</AppText>
        <AppText muted>
          Until then you can still sign in, change your mind, and{' '}
          <AppText weight="bold">withdraw any money in your wallet</AppText>. You cannot add money or enter paid
          tournaments while a closure is scheduled.
        </AppText>
        <AppText muted>
          We have emailed you the date. If you did not ask for this, tap “Keep my account” below — that stops it
          completely.
        </AppText>
      </NoteCard>
      <Button label="Keep my account" busy={closure.busy} onPress={closure.keep} />
      <AppText variant="caption" muted center>
        Once the date passes, this cannot be undone.
      </AppText>
    </>
  );
}

/**
 * With 5 March 2027 and 1 day left it reads "It will be closed on 5 March 2027 — 1 day from now."
 * With neither it reads "It will be closed shortly."
 */
function closingSentence({ scheduled_for, days_remaining }: AccountDeletionState): string {
  const date = formatMoment(scheduled_for, { day: 'numeric', month: 'long', year: 'numeric' }, 'en-GB');
  const days = days_remaining ?? 0;
  const wait = days > 0 ? ` — ${counted(days, 'day')} from now` : '';
  return `It will be closed ${date ? `on ${date}` : 'shortly'}${wait}.`;
}
