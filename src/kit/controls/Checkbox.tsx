/*
 * Draws a tick box that keeps no state of its own. A press only reports the opposite of `value`,
 * and the tick changes once the parent passes the new value back.
 */
import { StyleSheet } from 'react-native';

import { MIN_TOUCH, space } from '@/kit/theme/tokens';

import { AppText } from './AppText';
import { Icon } from './Icon';
import { Touchable } from './Touchable';

type Props = { readonly label: string; readonly value: boolean; readonly onChange: (value: boolean) => void };

/** A tick box with its sentence; the whole row takes the press. */
export function Checkbox({ label, value, onChange }: Props) {
  return (
    <Touchable role="checkbox" selected={value} onPress={() => onChange(!value)} style={styles.row}>
      <Icon name={value ? 'checkbox' : 'square-outline'} size={24} color={value ? 'accent' : 'mutedText'} />
      <AppText variant="label" style={styles.label}>
        {label}
      </AppText>
    </Touchable>
  );
}

/**
 * `flex: 1` gives the sentence the width beside the icon, so a long one wraps there.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', minHeight: MIN_TOUCH, gap: space.md },
  label: { flex: 1 },
});
