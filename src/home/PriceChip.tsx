import { StyleSheet } from 'react-native';

import { AppText } from '@/kit/controls/AppText';
import { Touchable } from '@/kit/controls/Touchable';
import { colorOf, type Paint } from '@/kit/theme/paint';
import { radius, space } from '@/kit/theme/tokens';
import { useAppTheme } from '@/kit/theme/useAppTheme';

type Props = {
  readonly price: string;
  /** What screen readers say before the status. */
  readonly label: string;
  readonly onPress: () => void;
  /** The platform's fee in percent; nothing shows for 0 or none. */
  readonly fee?: number | null;
  /** What the group at this price is doing. A chip with a status is highlighted. */
  readonly status?: string;
  readonly statusColor?: Paint;
  readonly filled?: boolean;
  /** For a chip that is one of a choice. The selected one is filled. */
  readonly selected?: boolean;
};

/** One entry price, with its fee. */
export function PriceChip({
  price,
  label,
  onPress,
  fee,
  status,
  statusColor = 'ctaText',
  selected,
  filled = selected,
}: Props) {
  const theme = useAppTheme();
  const { colors } = theme;
  const border = status ? colorOf(theme, statusColor) : colors.cardBorder;
  const surface = filled
    ? { backgroundColor: colors.primary, borderColor: colors.primary }
    : { backgroundColor: colors.cardSurface, borderColor: border };
  return (
    <Touchable
      label={status ? `${label}, ${status}` : label}
      selected={selected}
      onPress={onPress}
      style={[styles.chip, surface]}
    >
      <AppText weight="bold" color={filled ? 'onPrimary' : 'onBackground'} tabular>
        {price}
      </AppText>
      {fee ? <AppText size={11} color={filled ? 'onPrimary' : 'onBackground'}>{`${fee}% fee`}</AppText> : null}
      {status ? (
        <AppText size={11} weight="semiBold" color={statusColor}>
          {status}
        </AppText>
      ) : null}
    </Touchable>
  );
}

const styles = StyleSheet.create({
  chip: {
    flexGrow: 1,
    alignItems: 'center',
    justifyContent: 'center',
    minWidth: 60,
    // A chip that is alone in its row must not grow into a bar.
    maxWidth: '33%',
    minHeight: 48,
    padding: space.xs,
    borderRadius: radius.control,
    borderWidth: 1,
  },
});
