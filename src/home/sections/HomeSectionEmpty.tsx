/*
 * Lays out a section that has no rows: its usual title over a card with an icon and a message. It
 * holds no state and doesn't check that the section is empty; the caller decides that.
 */
import { StyleSheet } from 'react-native';

import { AppText } from '@/kit/controls/AppText';
import { Card } from '@/kit/controls/Card';
import type { IconName } from '@/kit/controls/Icon';
import { IconBadge } from '@/kit/controls/IconBadge';
import { space } from '@/kit/theme/tokens';

import { SectionFrame } from './SectionFrame';

type Props = {
  readonly title: string;
  readonly message: string;
  readonly iconName?: IconName;
  readonly seeAllLabel?: string;
  readonly onSeeAllPress?: () => void;
};

/**
 * Without onSeeAllPress the link is undefined, so seeAllLabel has an effect only together with a
 * handler.
 */
export function HomeSectionEmpty({
  title,
  message,
  iconName = 'information-circle-outline',
  seeAllLabel = 'See all',
  onSeeAllPress,
}: Props) {
  return (
    <SectionFrame title={title} link={onSeeAllPress && { label: seeAllLabel, onPress: onSeeAllPress }}>
      <Card padding={space.md} gap={space.md} style={styles.card}>
        <IconBadge icon={iconName} round />
        <AppText size={13} muted style={styles.message}>
          {message}
        </AppText>
      </Card>
    </SectionFrame>
  );
}

const styles = StyleSheet.create({ card: { flexDirection: 'row', alignItems: 'center' }, message: { flex: 1 } });
