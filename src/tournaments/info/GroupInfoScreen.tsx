/*
 * Shows one group from a single snapshot, fetched by its id: name and icon, a card of facts, and a
 * row for each member. The small components below only read parts of that snapshot and load
 * nothing themselves. Pressing a row hands a ready-made profile up to the screen, whose state
 * opens the profile sheet, and closing the sheet sets that state back to null.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { messageOr } from '@/core/api/messageOf';
import { selectUserId } from '@/core/auth/userId';
import { counted } from '@/core/text/counted';
import { formatMoment } from '@/core/time/dateTexts';
import { AppText } from '@/kit/controls/AppText';
import { BackHeader } from '@/kit/controls/BackHeader';
import { Card, Divider } from '@/kit/controls/Card';
import { IconLine } from '@/kit/controls/IconLine';
import { ListRow } from '@/kit/controls/ListRow';
import { Pill } from '@/kit/controls/Pill';
import { Screen } from '@/kit/controls/Screen';
import { Skeleton } from '@/kit/data/Skeleton';
import { useLoad } from '@/kit/data/useLoad';
import { ErrorBanner } from '@/kit/messages/ErrorBanner';
import { space } from '@/kit/theme/tokens';
import { PlayerAvatar } from '@/messaging/PlayerAvatar';
import { PlayerName } from '@/messaging/PlayerName';
import { type SheetUser, UserProfileSheet } from '@/messaging/profile/UserProfileSheet';
import { useAppSelector } from '@/store/hooks';
import { GameIcon } from '@/tournaments/GameIcon';
import type { GroupMember, GroupSnapshot } from '@/tournaments/groupTypes';
import { fetchGroupSnapshot } from '@/tournaments/tournamentsApi';

type MemberProps = {
  readonly member: GroupMember;
  readonly isHost: boolean;
  readonly onOpen: (user: SheetUser) => void;
};

/** A group: what it plays, since when, and who is in it. */
export function GroupInfoScreen({ groupId }: { readonly groupId: string }) {
  // The group id is a dependency, so another id loads another snapshot. An empty id disables the
  // load, and the banner below explains why nothing appears.
  const load = useLoad((token) => fetchGroupSnapshot(groupId, token), [groupId], {
    enabled: groupId !== '',
    onFocus: true,
    fallback: messageOr("Couldn't load group info."),
  });
  // Null keeps the sheet closed. The sheet stays rendered either way, and works without a
  // snapshot.
  const [profile, setProfile] = useState<SheetUser | null>(null);
  const snapshot = load.data;

  // The skeleton needs a group id as well as the 'loading' status, so that an empty id shows the
  // banner alone. The content depends on the snapshot and not on the status, so data at hand stays
  // visible whatever the load is doing. A member without an _id is keyed by its index instead.
  return (
    <Screen
      scroll
      header={<BackHeader title="Group info" fallbackHref="/user/tournaments" />}
      refresh={load}
      load={load}
    >
      {groupId ? null : <ErrorBanner error="Missing group id" />}
      {groupId && load.status === 'loading' ? <Skeleton height={96} /> : null}
      {snapshot ? (
        <>
          <Identity snapshot={snapshot} />
          <Facts group={snapshot.group} />
          <AppText variant="overline" muted header style={styles.spaced}>
            {counted(snapshot.members.length, 'member')}
          </AppText>
          <Card padding={0} gap={0}>
            {snapshot.members.map((member, index) => (
              <View key={member._id || index}>
                {index > 0 ? <Divider /> : null}
                <MemberRow
                  member={member}
                  isHost={member.user_id === snapshot.group.host_user_id}
                  onOpen={setProfile}
                />
              </View>
            ))}
          </Card>
        </>
      ) : null}
      <UserProfileSheet user={profile} onClose={() => setProfile(null)} />
    </Screen>
  );
}

/**
 * Both the game and the tournament may be missing from a snapshot. An empty tournament name is
 * treated like a missing one and gives "Group chat", while a missing game name leaves its line
 * out.
 */
function Identity({ snapshot: { game, tournament } }: { readonly snapshot: GroupSnapshot }) {
  return (
    <View style={styles.identity}>
      <GameIcon uri={game?.icon_url} size={88} round fallback="people" />
      <AppText variant="title" size={20} header center numberOfLines={2} style={styles.spaced}>
        {tournament?.name || 'Group chat'}
      </AppText>
      {game?.name ? <AppText muted>{game.name}</AppText> : null}
    </View>
  );
}

/**
 * Each optional fact brings its own divider above it, so a missing one leaves no stray line. The
 * invite code needs both a private group and a code that isn't empty.
 */
function Facts({ group: { created, status, is_private, invite_code } }: Pick<GroupSnapshot, 'group'>) {
  // `as const` keeps the literal types; without it these values would widen to plain strings when
  // spread into the lines.
  const line = { variant: 'body', color: 'onBackground', iconColor: 'mutedText' } as const;
  return (
    <Card gap={space.md}>
      <IconLine {...line} icon="calendar-outline">{`Created ${longDate(created)}`}</IconLine>
      {status ? (
        <>
          <Divider />
          <IconLine {...line} icon="pulse-outline">{`Status: ${status}`}</IconLine>
        </>
      ) : null}
      {is_private && invite_code ? (
        <>
          <Divider />
          <IconLine {...line} icon="key-outline">{`Invite code: ${invite_code}`}</IconLine>
        </>
      ) : null}
    </Card>
  );
}

function MemberRow({ member: { user_id, username, avatar_url, joined_at }, isHost, onOpen }: MemberProps) {
  const isMe = useAppSelector(selectUserId) === user_id;
  // A missing or empty username gives "User " and six characters of the id, so 'a3f9c1e2' becomes
  // "User a3f9c1". The trim removes the trailing space that an empty id would leave.
  const name = username || `User ${user_id.slice(0, 6)}`.trim();
  // Used twice: under the name in the row, and as a detail line in the profile sheet.
  const joined = `Joined ${longDate(joined_at)}`;
  // The player's own row loses only its chevron and still opens the profile. The row's label says
  // "View member" when there is no username, rather than reading out part of an id. A blank
  // username gives "?" as the initial.
  return (
    <ListRow
      label={`View ${username || 'member'}`}
      leading={<PlayerAvatar uri={avatar_url} initials={username?.trim().charAt(0).toUpperCase() || '?'} size={40} />}
      title={
        <PlayerName variant="strong" numberOfLines={1}>
          {isMe ? `${name} (You)` : name}
        </PlayerName>
      }
      subtitle={joined}
      subtitleLines={1}
      trailing={isHost ? <Pill label="Host" color="cta" /> : null}
      chevron={!isMe}
      onPress={() =>
        onOpen({ id: user_id, name, username, avatar: avatar_url, meta: [{ icon: 'enter-outline', label: joined }] })
      }
    />
  );
}

/**
 * Shared by the creation and join dates so that both read alike. A missing time is passed on as it
 * is, which leaves its wording to formatMoment.
 */
function longDate(time: string | null | undefined): string {
  return formatMoment(time, { day: 'numeric', month: 'long', year: 'numeric' });
}

const styles = StyleSheet.create({
  identity: { alignItems: 'center', gap: space.xs, paddingVertical: space.md },
  spaced: { marginTop: space.sm },
});
