/*
 * Draws a round picture with a smaller round badge over its lower right corner. While an upload is
 * busy, a spinner takes the place of the picture and the badge stays.
 */
import { ActivityIndicator, StyleSheet, View } from 'react-native';

import { Icon, type IconName } from '@/kit/controls/Icon';
import { radius } from '@/kit/theme/tokens';
import { useAppTheme } from '@/kit/theme/useAppTheme';

import { AvatarImage } from './AvatarImage';

type Props = { readonly uri?: string | null; readonly size: number; readonly badge: IconName; readonly busy?: boolean };

/** The player's own avatar, with a badge on its corner that says it can be changed. */
export function ProfileAvatar({ uri, size, badge, busy }: Props) {
  const { colors } = useAppTheme();
  // The fixed 14 keeps the badge readable on small avatars: a size of 96 gives 14 + 16 = 30, and
  // 40 gives 20.67, rounded to 21.
  const badgeSize = Math.round(14 + size / 6);
  return (
    <View>
      <View style={[styles.circle, { width: size, height: size, backgroundColor: colors.primarySurfaceStrong }]}>
        {busy ? (
          <ActivityIndicator aria-label="Uploading" color={colors.accent} />
        ) : (
          <AvatarImage uri={uri} size={size} fallback={<Icon name="person" size={size / 2} color="accent" />} />
        )}
      </View>
      <View
        style={[
          styles.circle,
          styles.badge,
          { width: badgeSize, height: badgeSize, backgroundColor: colors.primary, borderColor: colors.background },
        ]}
      >
        <Icon name={badge} size={badgeSize / 2} color="onPrimary" />
      </View>
    </View>
  );
}

/**
 * `circle` clips its content, so the badge is a sibling of the picture's circle and not its child;
 * inside, the part that hangs over the edge would be cut off.
 */
const styles = StyleSheet.create({
  circle: { borderRadius: radius.round, alignItems: 'center', justifyContent: 'center', overflow: 'hidden' },
  badge: { position: 'absolute', right: -2, bottom: -2, borderWidth: 2 },
});
