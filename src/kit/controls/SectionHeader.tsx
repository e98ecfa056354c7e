import type { ReactNode } from 'react';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';

import { space } from '@/kit/theme/tokens';

import { AppText } from './AppText';
import { Button, type ButtonProps } from './Button';
import { Row } from './Row';

type Props = {
  readonly title: string;
  /** Overrides the title's font size. */
  readonly size?: number;
  readonly subtitle?: string;
  /** A count or a tag right after the title. */
  readonly badge?: ReactNode;
  /** A link at the end of the line, such as "View all". */
  readonly action?: ButtonProps | null;
  readonly style?: StyleProp<ViewStyle>;
};

export function SectionHeader({ title, size, subtitle, badge, action, style }: Props) {
  return (
    <Row style={[styles.row, style]}>
      <View style={styles.texts}>
        <Row gap={6}>
          <AppText variant="heading" size={size} header style={styles.title}>
            {title}
          </AppText>
          {badge}
        </Row>
        {subtitle ? (
          <AppText variant="caption" muted>
            {subtitle}
          </AppText>
        ) : null}
      </View>
      {action ? <Button variant="text" size="small" {...action} style={styles.action} /> : null}
    </Row>
  );
}

const styles = StyleSheet.create({
  row: { minHeight: 34 },
  texts: { flex: 1 },
  title: { flexShrink: 1 },
  action: { marginRight: -space.sm },
});
