import { StyleSheet, type StyleProp, type ViewStyle } from 'react-native';

import { AppText } from './AppText';
import { Button, type ButtonProps } from './Button';
import { Row } from './Row';

type Props = {
  readonly title: string;
  /** A link at the end of the line, such as "View all". */
  readonly action?: ButtonProps | null;
  readonly style?: StyleProp<ViewStyle>;
};

export function SectionHeader({ title, action, style }: Props) {
  return (
    <Row style={[styles.row, style]}>
      <AppText variant="heading" header style={styles.title}>
        {title}
      </AppText>
      {action ? <Button variant="text" size="small" {...action} /> : null}
    </Row>
  );
}

const styles = StyleSheet.create({ row: { minHeight: 34 }, title: { flex: 1 } });
