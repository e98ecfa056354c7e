/*
 * Draws a row of the notification list, and the placeholder rows shown while the list loads. A
 * press reports the notification as read and opens its detail, a long press only reports it.
 * Whether it is read decides the tint, the font weight, the text colours and the dot. The
 * placeholders use the same row style and picture size, so the real rows take their place with
 * little movement.
 */
import { StyleSheet, View } from 'react-native';

import { IconAvatar } from '@/account/IconAvatar';
import { useClock } from '@/core/device/clock';
import { formatAge, type AgeWording } from '@/core/time/age';
import { formatMoment } from '@/core/time/dateTexts';
import { AppText } from '@/kit/controls/AppText';
import type { IconName } from '@/kit/controls/Icon';
import { Pill } from '@/kit/controls/Pill';
import { Row } from '@/kit/controls/Row';
import { Touchable } from '@/kit/controls/Touchable';
import { ShimmerBlock } from '@/kit/data/ShimmerBlock';
import { tintOf, type Paint } from '@/kit/theme/paint';
import { radius, space } from '@/kit/theme/tokens';
import { useAppTheme } from '@/kit/theme/useAppTheme';
import type { AppNotification } from '@/notifications/notificationTypes';

import { openNotificationDetail } from './detailRoute';

/**
 * The result of `onRead` is ignored, so the caller has to deal with its failures.
 */
type Props = { readonly notification: AppNotification; readonly onRead: (id: string) => unknown };

const PICTURE = 44;
/**
 * A category without an entry gets the general icon and leaves the colour to `IconAvatar`.
 */
const LOOKS: Readonly<Record<string, { readonly icon: IconName; readonly color: Paint }>> = {
  transactional: { icon: 'wallet-outline', color: 'cta' },
  social: { icon: 'chatbubbles-outline', color: 'accentBlue' },
  engagement: { icon: 'sparkles-outline', color: 'primary' },
};
const AGE: AgeWording = {
  fresh: 'now',
  suffix: '',
  // Month and day only, because the age shares one line with the title.
  date: (ms) => formatMoment(ms, { month: 'short', day: 'numeric' }),
};

export function NotificationRow({ notification, onRead }: Props) {
  const theme = useAppTheme();
  // A missing `bundle_count` means a single notification. With a count of 4 the pill says "+3",
  // the ones besides the one shown, and it takes the place of the unread dot.
  const { id, category, title, body, actor, created, is_read, bundle_count = 1 } = notification;
  const age = useClock((nowMs) => formatAge(created, nowMs, AGE));

  // Skips `onRead` for a row that is already read. The long press has no such check, so `onRead`
  // must also cope with the id of a read one.
  function open() {
    if (!is_read) onRead(id);
    openNotificationDetail(notification);
  }

  // The label joins title and body into one spoken text. Unread is otherwise told only by looks,
  // so the hint says it for screen readers. The tint is stronger in the dark theme, 0.16 against
  // 0.07.
  return (
    <Touchable
      label={`${title}. ${body}`}
      accessibilityHint={is_read ? undefined : 'Unread'}
      onPress={open}
      onLongPress={() => onRead(id)}
      style={[styles.row, !is_read && { backgroundColor: tintOf(theme, 'primary', theme.dark ? 0.16 : 0.07) }]}
    >
      <IconAvatar
        uri={category === 'social' ? actor?.avatar_url : null}
        icon={LOOKS[category]?.icon ?? 'notifications-outline'}
        color={LOOKS[category]?.color}
        size={PICTURE}
      />
      <View style={styles.texts}>
        <Row>
          <AppText weight={is_read ? 'regular' : 'semiBold'} numberOfLines={1} style={styles.line}>
            {title}
          </AppText>
          <AppText variant="caption" color={is_read ? 'mutedText' : 'accent'}>
            {age}
          </AppText>
        </Row>
        <Row>
          <AppText size={13} color={is_read ? 'mutedText' : 'secondary'} numberOfLines={2} style={styles.line}>
            {body}
          </AppText>
          {bundle_count > 1 ? (
            <Pill label={`+${bundle_count - 1}`} variant="solid" />
          ) : is_read ? null : (
            <View style={[styles.dot, { backgroundColor: theme.colors.accent }]} />
          )}
        </Row>
      </View>
    </Touchable>
  );
}

/**
 * `accessible` makes the five rows a single element, so a screen reader says "Loading" once. The
 * index can serve as key because the rows never change order.
 */
export function NotificationRowsSkeleton() {
  return (
    <View accessible role="progressbar" aria-label="Loading">
      {Array.from({ length: 5 }, (_, index) => (
        <View key={index} style={styles.row}>
          <ShimmerBlock style={styles.disc} />
          <View style={styles.bars}>
            <Row justify="space-between">
              <ShimmerBlock style={[styles.bar, styles.titleBar]} />
              <ShimmerBlock style={[styles.bar, styles.timeBar]} />
            </Row>
            <ShimmerBlock style={styles.bar} />
          </View>
        </View>
      ))}
    </View>
  );
}

/**
 * `line` takes the width that is left, so long texts are cut while the age, pill or dot beside
 * them stays whole.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: space.md, padding: space.md, borderRadius: radius.card },
  texts: { flex: 1, gap: 2 },
  line: { flex: 1 },
  dot: { width: 8, height: 8, borderRadius: radius.round },
  disc: { width: PICTURE, height: PICTURE, borderRadius: radius.round },
  bars: { flex: 1, gap: space.sm },
  bar: { height: 12, borderRadius: radius.round },
  titleBar: { width: '50%' },
  timeBar: { width: 28 },
});
