import { StyleSheet, View } from 'react-native';

import { colorOf, inkOf, tintOf, type Paint } from '@/kit/theme/paint';
import { radius, space } from '@/kit/theme/tokens';
import { useAppTheme } from '@/kit/theme/useAppTheme';

import { AppText } from './AppText';
import { Icon, type IconName } from './Icon';
import { Touchable, type TouchableProps } from './Touchable';

type Props = Pick<TouchableProps, 'onPress' | 'role' | 'selected' | 'disabled' | 'style'> & {
  readonly label: string;
  readonly accessibilityLabel?: string;
  readonly icon?: IconName;
  /** A number in a bubble after the label. */
  readonly count?: number;
  /** The colour of the selected chip. */
  readonly accent?: Paint;
  /** Fills the selected chip with the accent colour in place of a tint, as tabs are drawn. */
  readonly solid?: boolean;
};

/** One choice of a filter, a tab bar or a set of quick amounts. */
export function Chip({ label, accessibilityLabel, icon, count, accent = 'primary', solid, style, ...touch }: Props) {
  const theme = useAppTheme();
  const color = colorOf(theme, accent);
  const on = solid
    ? { fill: color, border: color, ink: color === theme.colors.cta ? 'onCta' : 'onPrimary' }
    : { fill: tintOf(theme, accent), border: color, ink: inkOf(theme, accent) };
  const off = { fill: theme.colors.cardSurface, border: 'transparent', ink: 'onBackground' };
  const { fill, border, ink } = touch.selected ? on : off;
  return (
    <Touchable
      {...touch}
      label={accessibilityLabel}
      style={[styles.chip, { backgroundColor: fill, borderColor: border }, style]}
    >
      {icon ? <Icon name={icon} size={16} color={ink} /> : null}
      <AppText variant="label" weight={touch.selected ? 'bold' : 'medium'} color={ink} numberOfLines={1}>
        {label}
      </AppText>
      {count === undefined ? null : (
        <View style={[styles.count, { backgroundColor: tintOf(theme, ink, 0.14) }]}>
          <AppText weight="semiBold" size={11} color={ink} tabular center>
            {count}
          </AppText>
        </View>
      )}
    </Touchable>
  );
}

const styles = StyleSheet.create({
  chip: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 6,
    minHeight: 36,
    paddingHorizontal: space.md,
    borderRadius: radius.round,
    borderWidth: 1,
  },
  count: { minWidth: 20, paddingHorizontal: space.xs, paddingVertical: 2, borderRadius: radius.round },
});
