import { StyleSheet } from 'react-native';

import { AppText } from '@/kit/controls/AppText';
import { Row } from '@/kit/controls/Row';

type Props = { readonly label: string; readonly value: string; readonly strong?: boolean };

/** One line of a sum: its label at the left and its amount at the right. The result is `strong`. */
export function AmountRow({ label, value, strong }: Props) {
  const look = { variant: 'label', weight: strong ? 'bold' : 'regular', muted: !strong } as const;
  return (
    <Row>
      <AppText {...look} style={styles.label}>
        {label}
      </AppText>
      <AppText {...look} tabular>
        {value}
      </AppText>
    </Row>
  );
}

const styles = StyleSheet.create({ label: { flex: 1 } });
