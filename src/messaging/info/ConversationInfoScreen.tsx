/*
 * Shows a conversation's heading, its members and the actions open to the viewer. The record, the
 * permissions and the actions come from useConversationInfo, which the member rows and the add
 * sheet also work through, so a change made in either comes back here as a new record. Only the
 * member whose profile is open is kept in this component. Until there is a record, the screen
 * shows a spinner or an explanation instead of the list.
 */
import { useState } from 'react';
import { ActivityIndicator, FlatList, StyleSheet, View } from 'react-native';

import { isFinalRefusal } from '@/core/api/failures';
import { selectUserId } from '@/core/auth/userId';
import { AppText } from '@/kit/controls/AppText';
import { BackHeader } from '@/kit/controls/BackHeader';
import { Button } from '@/kit/controls/Button';
import { Card } from '@/kit/controls/Card';
import { ListRow } from '@/kit/controls/ListRow';
import { Pill } from '@/kit/controls/Pill';
import { Screen } from '@/kit/controls/Screen';
import { useHierarchicalBack } from '@/kit/controls/useHierarchicalBack';
import { EmptyState } from '@/kit/data/EmptyState';
import { ErrorBanner } from '@/kit/messages/ErrorBanner';
import { space } from '@/kit/theme/tokens';
import { useAppTheme } from '@/kit/theme/useAppTheme';
import type { Conversation, ConversationParticipant } from '@/messaging/chatTypes';
import { ConversationAvatar } from '@/messaging/ConversationAvatar';
import { conversationSubtitle } from '@/messaging/conversationTexts';
import { MESSAGES_ROUTE } from '@/messaging/messagingRoutes';
import { personName } from '@/messaging/people/PickRow';
import { type SheetUser, UserProfileSheet } from '@/messaging/profile/UserProfileSheet';
import { useAppSelector } from '@/store/hooks';

import { AddMembersSheet } from './AddMembersSheet';
import { ParticipantRow } from './ParticipantRow';
import { useConversationInfo } from './useConversationInfo';

export function ConversationInfoScreen({ conversationId }: { readonly conversationId: string }) {
  const { colors } = useAppTheme();
  const myId = useAppSelector(selectUserId);
  const back = useHierarchicalBack(MESSAGES_ROUTE);
  const info = useConversationInfo(conversationId);
  const [profile, setProfile] = useState<SheetUser | null>(null);
  const { conversation, load, members, canManage } = info;
  // Built once for both layouts below, so load and action errors show with or without a record.
  // The load error cannot be dismissed but offers a retry; an action error has no retry here, as
  // the user repeats the action itself.
  const banners = (
    <>
      <ErrorBanner dismissible={false} error={load.error} onRetry={load.retry} />
      <ErrorBanner error={info.actionError} />
    </>
  );

  // Tests the record and not the load status: a conversation that the store already holds is shown
  // at once, and a failed reload leaves it on screen under the banner. "Not found" covers a final
  // refusal and a load that ended without failure yet gave no record; other failures get the
  // milder title.
  if (!conversation) {
    return (
      <Screen toolbar={banners} contentStyle={styles.centre}>
        {load.status === 'loading' ? (
          <ActivityIndicator size="large" color={colors.accent} aria-label="Loading" />
        ) : (
          <EmptyState
            icon="chatbubbles-outline"
            title={
              isFinalRefusal(load.failure) || !load.failure
                ? 'Conversation not found.'
                : "Couldn't load this conversation"
            }
            actions={[{ label: 'Back to messages', onPress: back }]}
          />
        )}
      </Screen>
    );
  }

  // A direct conversation passes through here too. Its member list is empty and both permissions
  // are false, so only the heading from About remains. The viewer's own row gets no info even for
  // an admin, which keeps the manage buttons off it; leaving goes through the footer button
  // instead. The add sheet is mounted only while adding, which gives it fresh picks each time,
  // whereas the profile sheet stays mounted and is closed by a null user.
  return (
    <Screen header={<BackHeader title="Conversation info" fallbackHref={MESSAGES_ROUTE} />} toolbar={banners}>
      <FlatList
        data={members}
        keyExtractor={({ user_id }) => user_id}
        renderItem={({ item: member }) => (
          <ParticipantRow
            member={member}
            isMe={member.user_id === myId}
            onPress={() => setProfile(sheetUserOf(member))}
            info={canManage && member.user_id !== myId ? info : undefined}
          />
        )}
        ListHeaderComponent={
          <View style={styles.heading}>
            <About conversation={conversation} myId={myId} />
            {canManage ? (
              <Card padding={0}>
                <ListRow icon="person-add" title="Add members" onPress={() => info.setAdding(true)} />
              </Card>
            ) : null}
            {members.length > 0 ? (
              <AppText variant="overline" muted header>{`Members (${members.length})`}</AppText>
            ) : null}
          </View>
        }
        ListFooterComponent={
          info.canLeave ? (
            <Button
              variant="dangerOutline"
              icon="exit-outline"
              label="Leave group"
              busy={info.isLeaving}
              onPress={info.askToLeave}
              style={styles.leave}
            />
          ) : null
        }
        contentContainerStyle={styles.list}
      />
      {info.isAdding ? (
        <AddMembersSheet
          memberIds={members.map(({ user_id }) => user_id)}
          add={info.add}
          onClose={() => info.setAdding(false)}
        />
      ) : null}
      <UserProfileSheet user={profile} onClose={() => setProfile(null)} />
    </Screen>
  );
}

/**
 * An unnamed conversation is titled by its type: "Direct message" for a direct one, "Group" for
 * any other. The community pill repeats the name, or says "Community" when there is none.
 */
function About({ conversation, myId }: { readonly conversation: Conversation; readonly myId: string }) {
  const { name, type, is_default_community } = conversation;
  return (
    <View style={styles.about}>
      <ConversationAvatar conversation={conversation} myId={myId} size={88} />
      <AppText variant="title" size={20} center numberOfLines={2} style={styles.name}>
        {name || (type === 'direct' ? 'Direct message' : 'Group')}
      </AppText>
      <AppText muted>{conversationSubtitle(conversation, myId)}</AppText>
      {is_default_community ? <Pill icon="planet-outline" label={name || 'Community'} /> : null}
    </View>
  );
}

/**
 * Translates a member record into the shape that the profile sheet takes. The subtitle is set for
 * admins only; other roles give null.
 */
function sheetUserOf(member: ConversationParticipant): SheetUser {
  const { user_id, username, avatar, role } = member;
  return { id: user_id, name: personName(member), username, avatar, subtitle: role === 'admin' ? 'Admin' : null };
}

const styles = StyleSheet.create({
  centre: { justifyContent: 'center' },
  list: { paddingHorizontal: space.gutter, paddingBottom: space.xxl },
  heading: { gap: space.lg, paddingTop: space.sm, paddingBottom: space.xs },
  about: { alignItems: 'center', gap: space.xs },
  name: { marginTop: space.sm },
  leave: { marginTop: space.xl },
});
