import { StyleSheet, View } from 'react-native';

import { AppText } from '@/kit/controls/AppText';
import { useAppTheme } from '@/kit/theme/useAppTheme';
import { evaluatePassword } from '@/session/passwordRules';

const BARS = [0, 1, 2, 3] as const;

/** A password's strength meter and the list of rules that it meets. */
export function PasswordStrength({
  password,
  caption = 'Password Strength: ',
}: {
  readonly password: string;
  readonly caption?: string;
}) {
  const { dark, colors } = useAppTheme();
  const { score, label, rules } = evaluatePassword(password);
  // Yellow is unreadable on the light background.
  const fair = dark ? colors.warning : colors.warningBannerText;
  const color = { Strong: colors.successBright, Good: colors.success, Fair: fair, Weak: colors.errorText }[label];

  return (
    <View style={styles.block}>
      <AppText>
        {caption}
        <AppText color={color}>{label}</AppText>
      </AppText>
      <View style={styles.bars}>
        {BARS.map((bar) => (
          <View key={bar} style={[styles.bar, { backgroundColor: score > bar ? color : colors.cardBorder }]} />
        ))}
      </View>
      {rules.map((rule) => (
        <AppText key={rule.key} color={rule.passed ? 'successText' : 'onBackground'}>
          {rule.passed ? '✓' : '○'} {rule.label}
        </AppText>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  block: { gap: 6, marginTop: -6 },
  bars: { flexDirection: 'row', gap: 6, marginBottom: 4 },
  bar: { flex: 1, height: 5, borderRadius: 3 },
});
