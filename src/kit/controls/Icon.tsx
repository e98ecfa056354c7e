import Ionicons from '@expo/vector-icons/Ionicons';
import type { ComponentProps } from 'react';
import type { StyleProp, TextStyle } from 'react-native';

import { colorOf, type Paint } from '@/kit/theme/paint';
import { useAppTheme } from '@/kit/theme/useAppTheme';

export type IconName = ComponentProps<typeof Ionicons>['name'];

type Props = {
  readonly name: IconName;
  readonly size?: number;
  readonly color?: Paint;
  /** The accessibility label, for an icon without text beside it. Without one, screen readers skip the icon. */
  readonly label?: string;
  readonly style?: StyleProp<TextStyle>;
};

export function Icon({ name, size = 20, color = 'onBackground', label, style }: Props) {
  const theme = useAppTheme();
  const spoken = label ? ({ role: 'img', 'aria-label': label } as const) : { 'aria-hidden': true };
  return <Ionicons name={name} size={size} color={colorOf(theme, color)} style={style} {...spoken} />;
}
