import { StyleSheet, View } from 'react-native';

import type { Paint } from '@/kit/theme/paint';
import { typeScale } from '@/kit/theme/tokens';

import { AppText, type AppTextProps } from './AppText';
import { Icon, type IconName } from './Icon';
import { Row } from './Row';

type Props = AppTextProps & { readonly icon: IconName; readonly iconColor?: Paint };

/** A line of text led by a small icon, muted unless it is given a colour. The icon stays beside the first line. */
export function IconLine({ icon, iconColor, variant = 'caption', color = 'quietText', style, ...text }: Props) {
  const size = text.size ?? typeScale[variant].size;
  return (
    <Row align="flex-start" gap={size / 2}>
      <View style={[styles.icon, { height: Math.round(size * 1.4) }]}>
        <Icon name={icon} size={size + 1} color={iconColor ?? color} />
      </View>
      <AppText {...text} variant={variant} color={color} style={[styles.text, style]} />
    </Row>
  );
}

const styles = StyleSheet.create({ icon: { justifyContent: 'center' }, text: { flexShrink: 1 } });
