/*
 * Shows a tournament group's chat from two separate loads: the thread brings the messages, and the
 * snapshot brings the title, member count and members. Both go to ThreadScreen, where a failure of
 * either appears in the same banner and can be retried there. No receipts are passed, and rows of
 * blocked people stay hidden.
 */
import { router } from 'expo-router';

import { BackHeader } from '@/kit/controls/BackHeader';
import { IconButton } from '@/kit/controls/IconButton';
import { useLoad } from '@/kit/data/useLoad';
import { memberCountText } from '@/messaging/conversationTexts';
import { useGroupChat } from '@/messaging/thread/useGroupChat';
import { TOURNAMENTS_ROUTE } from '@/tournaments/tournamentRoutes';
import { fetchGroupSnapshot } from '@/tournaments/tournamentsApi';

import { ThreadScreen } from './ThreadScreen';

/** The chat of a tournament group. It works without the group's snapshot, which only supplies the names. */
export function GroupChatScreen({ groupId }: { readonly groupId: string }) {
  const thread = useGroupChat(groupId);
  const info = useLoad((token) => fetchGroupSnapshot(groupId, token), [groupId], {
    enabled: groupId !== '',
    fallback: "Couldn't load group info.",
  });
  // Without data the title falls back to "Group chat", the subtitle is left out and the members
  // are undefined.
  const snapshot = info.data;
  // Encoding keeps an id with a slash or question mark within one path segment.
  const openInfo = () => router.push(`/user/tournaments/group/${encodeURIComponent(groupId)}/info`);
  return (
    <ThreadScreen
      thread={thread}
      members={snapshot?.members.map(({ user_id, username, avatar_url }) => ({
        user_id,
        username,
        avatar: avatar_url,
      }))}
      renderHeader={() => (
        <BackHeader
          title={snapshot?.tournament?.name || 'Group chat'}
          subtitle={snapshot && `${memberCountText(snapshot.group.member_count ?? 0)} · tap for info`}
          fallbackHref={TOURNAMENTS_ROUTE}
          titleAction={{ label: 'Group info', onPress: openInfo }}
          trailing={
            <IconButton icon="information-circle-outline" label="Group info" size={40} filled onPress={openInfo} />
          }
        />
      )}
      about={info}
    />
  );
}
