import { type ReactNode, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { ProcessStatusEnum } from '@/core/enums';
import { radius, space } from '@/kit/theme/tokens';

type Props = {
  readonly status: ProcessStatusEnum;
  readonly skeleton: ReactNode;
  /** The section as it looks without rows. */
  readonly children?: ReactNode;
};

/**
 * Shows the skeleton while a load runs. Once the section is known to be empty, the skeleton is cut to the empty
 * card's size: otherwise every reload would move the feed under the player's finger.
 */
export function SkeletonInPlace({ status, skeleton, children }: Props) {
  const [isKnownEmpty, setKnownEmpty] = useState(false);
  if (status === ProcessStatusEnum.COMPLETED && !isKnownEmpty) setKnownEmpty(true);
  if (status !== ProcessStatusEnum.PROCESSING) return children;
  if (!isKnownEmpty) return skeleton;
  return (
    <View>
      <View aria-hidden style={styles.spacer}>
        {children}
      </View>
      <View style={styles.cover}>{skeleton}</View>
    </View>
  );
}

const styles = StyleSheet.create({
  spacer: { opacity: 0, pointerEvents: 'none' },
  // The cover ends above the margin that a section keeps to the next one.
  cover: {
    position: 'absolute',
    top: 0,
    right: 0,
    bottom: space.lg,
    left: 0,
    overflow: 'hidden',
    borderBottomLeftRadius: radius.card,
    borderBottomRightRadius: radius.card,
  },
});
