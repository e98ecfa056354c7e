import { ActivityIndicator, StyleSheet } from 'react-native';

import { IconAvatar } from '@/account/IconAvatar';
import { AppText } from '@/kit/controls/AppText';
import { IconButton } from '@/kit/controls/IconButton';
import { ListRow } from '@/kit/controls/ListRow';
import { Pill } from '@/kit/controls/Pill';
import { Row } from '@/kit/controls/Row';
import { space } from '@/kit/theme/tokens';
import { useAppTheme } from '@/kit/theme/useAppTheme';
import type { ConversationParticipant } from '@/messaging/chatTypes';
import type { MemberAction } from '@/messaging/messagingApi';
import { personName } from '@/messaging/people/PickRow';
import { PlayerName } from '@/messaging/PlayerName';

type Props = {
  readonly member: ConversationParticipant;
  readonly isMe: boolean;
  readonly isBusy: boolean;
  readonly onPress: () => void;
  /** Given when the viewer may manage this member. */
  readonly onAction: ((action: MemberAction) => void) | undefined;
};

export function ParticipantRow({ member, isMe, isBusy, onPress, onAction }: Props) {
  const { colors } = useAppTheme();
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
      {isBusy ? <ActivityIndicator color={colors.accent} aria-label="Saving" /> : null}
      {onAction && !isBusy ? (
        <>
          <IconButton
            icon={isAdmin ? 'star-outline' : 'star'}
            label={isAdmin ? 'Demote' : 'Promote to admin'}
            size={36}
            filled
            onPress={() => onAction(isAdmin ? 'demote' : 'promote')}
          />
          <IconButton
            icon="person-remove"
            label="Remove from group"
            size={36}
            filled
            color="errorText"
            onPress={() => onAction('remove')}
          />
        </>
      ) : null}
    </Row>
  );
}

const styles = StyleSheet.create({ person: { flex: 1, paddingHorizontal: 0, paddingVertical: space.sm } });
