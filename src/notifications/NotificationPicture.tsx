/*
 * Draws a notification's picture as a circle, with an icon badge as the fallback of the avatar
 * image.
 */
import { StyleSheet, View } from 'react-native';

import { AvatarImage } from '@/account/AvatarImage';
import type { IconName } from '@/kit/controls/Icon';
import { IconBadge } from '@/kit/controls/IconBadge';
import type { Paint } from '@/kit/theme/paint';
import { radius } from '@/kit/theme/tokens';

type Props = {
  readonly uri: string | null | undefined;
  readonly icon: IconName;
  readonly color?: Paint;
  /**
   * Picture and badge get the same size, so neither changes the layout when it replaces the other.
   */
  readonly size: number;
};

/** The picture of whoever caused a notification, or an icon in its place. */
export function NotificationPicture({ uri, icon, color, size }: Props) {
  // Hidden from screen readers, so the text beside it has to say who or what it is about.
  return (
    <View aria-hidden style={styles.circle}>
      <AvatarImage uri={uri} size={size} fallback={<IconBadge icon={icon} color={color} size={size} round />} />
    </View>
  );
}

const styles = StyleSheet.create({ circle: { borderRadius: radius.round, overflow: 'hidden' } });
