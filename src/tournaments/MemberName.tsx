import type { StyleProp, ViewStyle } from 'react-native';

import { EliteBadge } from '@/account/EliteBadge';
import { AppText, type AppTextProps } from '@/kit/controls/AppText';
import { Row } from '@/kit/controls/Row';
import { PlayerName } from '@/messaging/PlayerName';

import { playerLabel } from './playerLabel';

type Props = Pick<AppTextProps, 'variant' | 'weight'> & {
  readonly member: Parameters<typeof playerLabel>[0] & { readonly elite?: boolean | null };
  readonly isYou: boolean;
  readonly style?: StyleProp<ViewStyle>;
};

/** The name of a group's member on one line. A long one is cut before its " · You". */
export function MemberName({ member, isYou, style, ...text }: Props) {
  return (
    <Row gap={0} style={style}>
      <PlayerName {...text} numberOfLines={1}>
        {playerLabel(member)}
      </PlayerName>
      {isYou ? (
        <AppText muted style={{ flexShrink: 0 }}>
          {' · You'}
        </AppText>
      ) : null}
      {member.elite ? (
        <PlayerName numberOfLines={1}>
          <EliteBadge on />
        </PlayerName>
      ) : null}
    </Row>
  );
}
