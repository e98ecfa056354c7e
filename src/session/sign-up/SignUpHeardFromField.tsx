/*
 * Shows an optional question as a group of chips of which at most one is chosen. The answer is
 * held twice: in component state, which colours the chips, and in the sign-up memory, which also
 * supplies the starting value when the field mounts.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { HEARD_FROM_OPTIONS, rememberedHeardFrom, rememberHeardFrom } from '@/core/analytics/signupMemory';
import { AppText } from '@/kit/controls/AppText';
import { Touchable } from '@/kit/controls/Touchable';
import { useAppTheme } from '@/kit/theme/useAppTheme';
import { useAuthStyles } from '@/session/forms/authStyles';

const QUESTION = 'How did you hear about us? (optional)';

export function SignUpHeardFromField() {
  const authStyles = useAuthStyles();
  const { colors } = useAppTheme();
  // The function is passed without being called, so React reads the memory only for the initial
  // state and not on each render.
  const [answer, setAnswer] = useState(rememberedHeardFrom);

  const press = (value: string) => {
    // Pressing the chosen chip again withdraws the answer: with 'a' chosen, pressing 'a' gives
    // null and pressing 'b' gives 'b'.
    const next = value === answer ? null : value;
    setAnswer(next);
    // Written together with the state, so that a later mount starts from the same answer,
    // including none.
    rememberHeardFrom(next);
  };

  return (
    <View style={authStyles.formGroup}>
      <AppText style={authStyles.formLabel}>{QUESTION}</AppText>
      <View accessibilityRole="radiogroup" accessibilityLabel={QUESTION} style={styles.chips}>
        {HEARD_FROM_OPTIONS.map(({ value, label }) => {
          const isChosen = value === answer;
          const colorsOfChip = isChosen
            ? { backgroundColor: colors.primary, borderColor: colors.primary }
            : { backgroundColor: colors.cardSurface, borderColor: colors.cardBorder };
          return (
            <Touchable
              key={value}
              role="radio"
              label={label}
              aria-checked={isChosen}
              onPress={() => press(value)}
              style={[styles.chip, colorsOfChip]}
            >
              <AppText color={isChosen ? colors.onPrimary : colors.onBackground}>{label}</AppText>
            </Touchable>
          );
        })}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  chip: { minHeight: 44, justifyContent: 'center', paddingHorizontal: 16, borderRadius: 22, borderWidth: 1 },
});
