/*
 * Lets the player ask for a file of their data and download it once it is built. useDataExport
 * supplies the status, the link and the actions, and the screen moves from skeleton to explanation
 * to download card as these change. The error banner sits outside the loading branch, so it can
 * show in either phase.
 */
import { ACCOUNT_ROUTE } from '@/account/accountRoutes';
import { MarkedList } from '@/account/MarkedList';
import { NoteCard } from '@/account/NoteCard';
import { counted } from '@/core/text/counted';
import { AppText } from '@/kit/controls/AppText';
import { Button } from '@/kit/controls/Button';
import { Screen } from '@/kit/controls/Screen';
import { Skeleton } from '@/kit/data/Skeleton';
import { ErrorBanner } from '@/kit/messages/ErrorBanner';
import { space } from '@/kit/theme/tokens';

import { useDataExport } from './useDataExport';

/**
 * Display text only: editing this list changes what the player is told, not what the file
 * contains.
 */
const CONTENTS = [
  'Your account details',
  'Your wallet balances',
  'Every transaction on your account',
  'Tournaments you entered, and how you placed',
  'Support tickets you opened',
  'Chat messages you sent',
  'Your sign-in history',
  'Notifications we sent you',
];

export function ExportDataScreen() {
  // The wait is taken out by name because it is tested against undefined: a wait of 0 days would
  // still show the sentence, where a falsy test would hide it.
  const { daysToWait, ...copy } = useDataExport();
  // An empty link hides the download card. The build button stands outside that card and depends
  // on canBuild alone, so it stays visible, though perhaps disabled, after a file is ready.
  return (
    <Screen narrow title="Get a copy of my data" fallbackHref={ACCOUNT_ROUTE} scroll contentStyle={{ gap: space.lg }}>
      <ErrorBanner error={copy.error} onRetry={copy.retry} dismissible={false} />
      {copy.isLoading ? (
        <Skeleton count={2} height={160} />
      ) : (
        <>
          <AppText muted>
            We will build a file containing everything we hold about you and give you a private link to download it.
          </AppText>
          <MarkedList title="What is in it" icon="checkmark-circle" color="successText" lines={CONTENTS} />
          <AppText variant="caption" muted>
            Chat shows the messages you sent. Replies from other people are their data, not yours, so they are not
            included.
          </AppText>
          {copy.link ? (
            <NoteCard icon="document-text-outline" color="success" title="Your file is ready">
              <AppText muted>
                This link is private to you and expires in a few days. Download it now and keep the file somewhere safe.
              </AppText>
              <Button label="Download" icon="download-outline" onPress={copy.download} />
            </NoteCard>
          ) : null}
          <Button label="Build my file" disabled={!copy.canBuild} busy={copy.building} onPress={copy.build} />
          {daysToWait === undefined ? null : (
            <AppText variant="caption" muted center>
              {`You asked for a copy recently. You can request another in ${counted(daysToWait, 'day')}.`}
            </AppText>
          )}
        </>
      )}
    </Screen>
  );
}
