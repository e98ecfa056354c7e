import type { ReactNode } from 'react';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';

import type { Paint } from '@/kit/theme/paint';
import { space } from '@/kit/theme/tokens';

import { AppText } from './AppText';
import { Icon, type IconName } from './Icon';
import { IconBadge } from './IconBadge';
import { Touchable, type TouchableProps } from './Touchable';

type Props = Pick<TouchableProps, 'onPress' | 'onLongPress' | 'label' | 'role' | 'selected' | 'disabled'> & {
  /** A string is shown on at most two lines in the row's title style; an element is rendered unchanged. */
  readonly title: ReactNode;
  readonly titleColor?: Paint;
  readonly subtitle?: string | null;
  /** Cuts the subtitle after this many lines. */
  readonly subtitleLines?: number;
  readonly icon?: IconName;
  readonly iconColor?: Paint;
  /** A picture or an avatar in place of the icon. */
  readonly leading?: ReactNode;
  /** An amount, a pill or a switch at the end of the row. */
  readonly trailing?: ReactNode;
  /** By default a row that can be pressed and has nothing trailing shows a chevron. */
  readonly chevron?: boolean;
  /** Further lines under the subtitle. */
  readonly children?: ReactNode;
  readonly style?: StyleProp<ViewStyle>;
};

/** A row of a list or a menu. It has no surface of its own: put one or several in a `Card` with no padding. */
export function ListRow({
  title,
  titleColor,
  subtitle,
  subtitleLines,
  icon,
  iconColor,
  leading,
  trailing,
  chevron,
  children,
  style,
  ...touch
}: Props) {
  const content = (
    <>
      {leading ?? (icon ? <IconBadge icon={icon} color={iconColor} /> : null)}
      <View style={styles.texts}>
        {typeof title === 'string' ? (
          <AppText variant="strong" color={titleColor} numberOfLines={2}>
            {title}
          </AppText>
        ) : (
          title
        )}
        {subtitle ? (
          <AppText variant="caption" muted numberOfLines={subtitleLines}>
            {subtitle}
          </AppText>
        ) : null}
        {children}
      </View>
      {trailing}
      {(chevron ?? (touch.onPress && !trailing)) ? <Icon name="chevron-forward" size={18} color="mutedText" /> : null}
    </>
  );
  if (!touch.onPress) return <View style={[styles.row, style]}>{content}</View>;
  return (
    <Touchable {...touch} style={[styles.row, style]}>
      {content}
    </Touchable>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: space.md, minHeight: 56, padding: space.md },
  texts: { flex: 1, minWidth: 0, gap: 2 },
});
