import type { StyleProp, TextStyle } from 'react-native';

import { EliteBadge } from '@/account/EliteBadge';
import { AppText, type AppTextProps } from '@/kit/controls/AppText';
import { PlayerName } from '@/messaging/PlayerName';

import { playerLabel } from './playerLabel';

type Props = Pick<AppTextProps, 'variant' | 'weight'> & {
  readonly member: Parameters<typeof playerLabel>[0] & { readonly elite?: boolean | null };
  readonly isYou: boolean;
  readonly style?: StyleProp<TextStyle>;
};

/** The name of a group's member and what belongs to it, on a second line where one is too short. */
export function MemberName({ member, isYou, ...text }: Props) {
  return (
    <PlayerName {...text} numberOfLines={isYou ? undefined : 2}>
      {playerLabel(member)}
      {isYou ? <AppText muted>{' ·\u00a0You'}</AppText> : null}
      <EliteBadge on={member.elite} />
    </PlayerName>
  );
}
