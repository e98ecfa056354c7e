/*
 * Draws one member as a row that opens the profile, with buttons to promote, demote or remove when
 * info is given. The buttons call changeMember on the shared info, and the resulting record flows
 * back through the screen as a new member prop. Each row has an action of its own, so a running
 * change puts a spinner on that row alone.
 */
import { ActivityIndicator, StyleSheet } from 'react-native';

import { IconAvatar } from '@/account/IconAvatar';
import { AppText } from '@/kit/controls/AppText';
import { IconButton } from '@/kit/controls/IconButton';
import { ListRow } from '@/kit/controls/ListRow';
import { Pill } from '@/kit/controls/Pill';
import { Row } from '@/kit/controls/Row';
import { useAction } from '@/kit/data/useAction';
import { space } from '@/kit/theme/tokens';
import { useAppTheme } from '@/kit/theme/useAppTheme';
import type { ConversationParticipant } from '@/messaging/chatTypes';
import type { MemberAction } from '@/messaging/messagingApi';
import { personName } from '@/messaging/people/PickRow';
import { PlayerName } from '@/messaging/PlayerName';

import { askFirst } from './askFirst';
import type { ConversationInfo } from './useConversationInfo';

type Props = {
  readonly member: ConversationParticipant;
  readonly isMe: boolean;
  readonly onPress: () => void;
  /** Given when the viewer may manage this member. */
  readonly info: ConversationInfo | undefined;
};

export function ParticipantRow({ member, isMe, onPress, info }: Props) {
  const name = personName(member);
  const isAdmin = member.role === 'admin';
  return (
    <Row role="group" aria-label={name}>
      <ListRow
        label={`View ${name}`}
        onPress={onPress}
        chevron={false}
        leading={<IconAvatar uri={member.avatar} size={40} />}
        title={
          <Row>
            <PlayerName variant="strong" numberOfLines={1}>
              {name}
              {isMe ? <AppText muted> · you</AppText> : null}
            </PlayerName>
            {isAdmin ? <Pill label="Admin" icon="star" /> : null}
          </Row>
        }
        subtitle={member.username ? `@${member.username}` : null}
        subtitleLines={1}
        style={styles.person}
      />
      {info ? <MemberButtons member={member} info={info} /> : null}
    </Row>
  );
}

function MemberButtons({ member, info }: Pick<Props, 'member'> & { readonly info: ConversationInfo }) {
  const { colors } = useAppTheme();
  const name = personName(member);
  const isAdmin = member.role === 'admin';
  // The recheck loads the record again to see whether the change took hold despite a failure. A
  // failure's text goes to the screen's banner, since the row has no place for it.
  const change = useAction((action: MemberAction) => info.changeMember(member.user_id, action), {
    recheck: (action) => info.isChanged(member.user_id, action),
    onFailure: (_failure, text) => info.setActionError(text),
  });
  // Opens the question and returns at once; the change starts only from the confirming button.
  const ask = (question: string, action: MemberAction) =>
    askFirst('Are you sure?', question, 'Confirm', () => void change.run(action));

  // Replaces both buttons while a change runs, so no second change of this member can be started
  // from the row meanwhile.
  if (change.busy) return <ActivityIndicator color={colors.accent} aria-label="Saving" />;
  // Demoting and removing ask first, while promoting runs straight away. The star shows what a tap
  // will do, not the present role: outlined for an admin, who would lose the rights, and filled
  // for anyone else.
  return (
    <>
      <IconButton
        icon={isAdmin ? 'star-outline' : 'star'}
        label={isAdmin ? 'Demote' : 'Promote to admin'}
        size={36}
        filled
        onPress={() => (isAdmin ? ask(`Remove admin rights from ${name}?`, 'demote') : void change.run('promote'))}
      />
      <IconButton
        icon="person-remove"
        label="Remove from group"
        size={36}
        filled
        color="errorText"
        onPress={() => ask(`Remove ${name} from this group?`, 'remove')}
      />
    </>
  );
}

const styles = StyleSheet.create({ person: { flex: 1, paddingHorizontal: 0, paddingVertical: space.sm } });
