import { StyleSheet } from 'react-native';

import { AppText } from '@/kit/controls/AppText';
import { Card } from '@/kit/controls/Card';
import { Icon, type IconName } from '@/kit/controls/Icon';
import { Row } from '@/kit/controls/Row';
import { inkOf, type Paint } from '@/kit/theme/paint';
import { space } from '@/kit/theme/tokens';
import { useAppTheme } from '@/kit/theme/useAppTheme';

type Props = {
  readonly icon: IconName;
  readonly children: string;
  /** The colour of a plain note. */
  readonly color?: Paint;
  /** Puts the note in a card of this colour. */
  readonly tint?: Paint;
};

/** Small print with an icon before it. */
export function IconNote({ icon, children, color = 'mutedText', tint }: Props) {
  const theme = useAppTheme();
  const note = (
    <Row align="flex-start">
      <Icon name={icon} size={16} color={tint ? inkOf(theme, tint) : color} />
      <AppText variant="caption" color={tint ? 'onBackground' : color} style={styles.text}>
        {children}
      </AppText>
    </Row>
  );
  return tint ? (
    <Card tint={tint} padding={space.md}>
      {note}
    </Card>
  ) : (
    note
  );
}

const styles = StyleSheet.create({ text: { flex: 1 } });
