import { StyleSheet } from 'react-native';

import { AppText } from '@/kit/controls/AppText';
import { Icon, type IconName } from '@/kit/controls/Icon';
import { Row } from '@/kit/controls/Row';
import { inkOf, type Paint, tintOf } from '@/kit/theme/paint';
import { radius, space } from '@/kit/theme/tokens';
import { useAppTheme } from '@/kit/theme/useAppTheme';

type Props = { readonly icon: IconName; readonly color: Paint; readonly text: string };

/** A sentence about the entry, behind an icon on a tint of the icon's colour. */
export function NoteRow({ icon, color, text }: Props) {
  const theme = useAppTheme();
  return (
    <Row align="flex-start" style={[styles.note, { backgroundColor: tintOf(theme, color, 0.14) }]}>
      <Icon name={icon} size={17} color={inkOf(theme, color)} />
      <AppText size={13} style={styles.text}>
        {text}
      </AppText>
    </Row>
  );
}

const styles = StyleSheet.create({ note: { padding: space.md, borderRadius: radius.control }, text: { flex: 1 } });
