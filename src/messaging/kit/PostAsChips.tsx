import { ScrollView, StyleSheet } from 'react-native';

import { AppText } from '@/kit/controls/AppText';
import { Chip } from '@/kit/controls/Chip';
import { space } from '@/kit/theme/tokens';

type Props = {
  readonly labels: readonly string[];
  readonly value: string | null;
  readonly onChange: (label: string | null) => void;
};

/** Lets a staff member choose between their own name and an official one. */
export function PostAsChips({ labels, value, onChange }: Props) {
  return (
    // The chips stay on one line: on a small phone a second would leave no room for the thread above the keyboard.
    <ScrollView
      horizontal
      showsHorizontalScrollIndicator={false}
      keyboardShouldPersistTaps="handled"
      style={styles.strip}
      contentContainerStyle={styles.chips}
    >
      <AppText variant="caption" muted>
        Send as
      </AppText>
      {[null, ...labels].map((label) => (
        <Chip
          key={label ?? ''}
          label={label ?? 'Me'}
          accessibilityLabel={`Send as ${label ?? 'me'}`}
          accent={label ? 'danger' : 'onBackground'}
          selected={label === value}
          onPress={() => onChange(label)}
        />
      ))}
    </ScrollView>
  );
}

const styles = StyleSheet.create({ strip: { flexGrow: 0 }, chips: { alignItems: 'center', gap: space.sm } });
