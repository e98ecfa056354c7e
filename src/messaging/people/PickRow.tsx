/*
 * Draws the rows of lists in which people or other things are ticked. `PersonRow` turns a user
 * record into texts and a picture for `PickRow`, which adds the tick and the checkbox role.
 * Neither holds state: the parent owns `isPicked` and must change it in `onPress`.
 */
import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';

import { IconAvatar } from '@/account/IconAvatar';
import { Icon } from '@/kit/controls/Icon';
import { ListRow } from '@/kit/controls/ListRow';
import { space } from '@/kit/theme/tokens';
import type { DiscoveredUser } from '@/messaging/chatTypes';

type Props = {
  readonly title: string;
  readonly subtitle: string;
  /**
   * Separate from the title because it names the action, such as "Deselect sade".
   */
  readonly label: string;
  readonly picture: ReactNode;
  readonly isPicked: boolean;
  readonly onPress: () => void;
};

/** A row of a list from which several can be ticked. */
export function PickRow({ picture, isPicked, ...row }: Props) {
  const tick = (
    <Icon
      name={isPicked ? 'checkmark-circle' : 'ellipse-outline'}
      size={26}
      color={isPicked ? 'accent' : 'overlayWhite'}
    />
  );
  return (
    <ListRow
      {...row}
      role="checkbox"
      selected={isPicked}
      subtitleLines={1}
      leading={picture}
      trailing={tick}
      style={styles.row}
    />
  );
}

export function PersonRow({
  person,
  ...pick
}: Pick<Props, 'isPicked' | 'onPress'> & { readonly person: DiscoveredUser }) {
  return (
    <PickRow
      {...pick}
      title={personName(person)}
      subtitle={person.username ? `@${person.username}` : ''}
      label={`${pick.isPicked ? 'Deselect' : 'Select'} ${personName(person)}`}
      picture={<IconAvatar uri={person.avatar} size={40} />}
    />
  );
}

/**
 * Uses `||`, so an empty display name falls through as a missing one does: "" with username "sade"
 * gives "sade", and neither gives "Member".
 */
export function personName({ display_name, username }: Omit<DiscoveredUser, 'id'>): string {
  return display_name || username || 'Member';
}

const styles = StyleSheet.create({ row: { paddingHorizontal: 0, paddingVertical: space.sm } });
