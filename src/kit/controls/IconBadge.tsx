import { View, type StyleProp, type ViewStyle } from 'react-native';

import { inkOf, tintOf, type Paint } from '@/kit/theme/paint';
import { useAppTheme } from '@/kit/theme/useAppTheme';

import { Icon, type IconName } from './Icon';

type Props = {
  readonly icon: IconName;
  readonly color?: Paint;
  readonly size?: number;
  /** A circle in place of the rounded square. */
  readonly round?: boolean;
  readonly style?: StyleProp<ViewStyle>;
};

/** An icon on a tint of its own colour: the start of a row, the head of an empty state or a result. */
export function IconBadge({ icon, color = 'primary', size = 40, round, style }: Props) {
  const theme = useAppTheme();
  const frame: ViewStyle = {
    width: size,
    height: size,
    borderRadius: size * (round ? 0.5 : 0.3),
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: tintOf(theme, color, theme.dark ? 0.2 : 0.12),
  };
  return (
    <View style={[frame, style]}>
      <Icon name={icon} size={Math.round(size / 2)} color={inkOf(theme, color)} />
    </View>
  );
}
