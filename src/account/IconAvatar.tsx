import { StyleSheet, View } from 'react-native';

import type { IconName } from '@/kit/controls/Icon';
import { IconBadge } from '@/kit/controls/IconBadge';
import type { Paint } from '@/kit/theme/paint';
import { radius } from '@/kit/theme/tokens';

import { AvatarImage } from './AvatarImage';

type Props = { readonly uri?: string | null; readonly icon?: IconName; readonly color?: Paint; readonly size: number };

/** A picture in a circle, or an icon while there is none. A name always stands beside it, so screen readers skip it. */
export function IconAvatar({ uri, icon = 'person', color, size }: Props) {
  return (
    <View aria-hidden style={styles.circle}>
      <AvatarImage uri={uri} size={size} fallback={<IconBadge icon={icon} color={color} size={size} round />} />
    </View>
  );
}

const styles = StyleSheet.create({ circle: { borderRadius: radius.round, overflow: 'hidden' } });
