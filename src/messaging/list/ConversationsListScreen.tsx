/*
 * Shows the player's conversations and offers a new one, from the header or from the empty state.
 * `useConversations` supplies the rows, the load status and the error, and the screen translates
 * these into the state that `DataList` draws. Rows already held win over both status and error, so
 * a reload in the background doesn't put the skeleton in their place.
 */
import { router } from 'expo-router';

import { selectUserId } from '@/core/auth/userId';
import { ProcessStatusEnum } from '@/core/enums';
import { BackHeader } from '@/kit/controls/BackHeader';
import { IconButton } from '@/kit/controls/IconButton';
import { Screen } from '@/kit/controls/Screen';
import { DataList } from '@/kit/data/DataList';
import { EmptyState } from '@/kit/data/EmptyState';
import { useAction } from '@/kit/data/useAction';
import { NEW_CONVERSATION_ROUTE } from '@/messaging/messagingRoutes';
import { useConversations } from '@/messaging/useConversations';
import { useAppSelector } from '@/store/hooks';

import { ConversationRow, ConversationsSkeleton } from './ConversationRow';

export function ConversationsListScreen() {
  const myId = useAppSelector(selectUserId);
  // `refresh` is passed on twice: wrapped in an action for the pull, and bare for the retry, which
  // therefore doesn't set `pull.busy`.
  const { conversations, status, error, refresh } = useConversations();
  // Other screens reload the list too; only the player's own pull shows the spinner.
  const pull = useAction(refresh);
  // Counts only while there are no rows. Loading is tested before the error, so a retry shows the
  // skeleton even if the last error is still held. With neither, zero rows are a real answer and
  // the empty state appears.
  const whileEmpty = status === ProcessStatusEnum.PROCESSING ? 'loading' : error ? 'failed' : 'ready';
  const startNew = () => router.push(NEW_CONVERSATION_ROUTE);

  return (
    <Screen
      header={
        <BackHeader
          title="Messages"
          fallbackHref="/user/account"
          trailing={<IconButton icon="create-outline" label="New conversation" size={40} filled onPress={startNew} />}
        />
      }
    >
      <DataList
        state={{
          status: conversations.length > 0 ? 'ready' : whileEmpty,
          error,
          refreshing: pull.busy,
          refresh: pull.run,
          retry: refresh,
        }}
        rows={conversations}
        keyOf={({ id }) => id}
        renderRow={(conversation) => <ConversationRow conversation={conversation} myId={myId} />}
        gap={0}
        skeleton={<ConversationsSkeleton />}
        empty={
          <EmptyState
            icon="chatbubbles-outline"
            title="No conversations yet"
            text="Start a chat with another player or create a group to organise your tournaments."
            actions={[{ label: 'New conversation', icon: 'add', onPress: startNew }]}
          />
        }
      />
    </Screen>
  );
}
