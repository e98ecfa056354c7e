/*
 * Shows the look sensitivity steps as a row of radio buttons and marks the one in use. The
 * position comes from the sensitivity store through a hook, so a stored value that arrives while
 * the row is open moves the mark. Pressing a step writes the store and closes the row; the back
 * press closes it without a change.
 */
import { Pressable, StyleSheet, View } from 'react-native';

import { SENS_LABELS, setOutpostSensitivity, useOutpostSensitivity } from '@/games/zirazud-uzuder/lookSensitivity';
import { useBackPress } from '@/kit/controls/useBackPress';
import { appFonts } from '@/kit/theme/appFonts';
import { GameText } from '@/play/kit/GameText';

import { INK, PLATE } from './ink';

/** The five steps of the look sensitivity, in a row above the dock. */
export function SensitivityPanel({ bottom, onClose }: { readonly bottom: number; readonly onClose: () => void }) {
  const current = useOutpostSensitivity();
  useBackPress(onClose);
  return (
    <View accessibilityLabel="Look sensitivity" accessibilityRole="radiogroup" style={[styles.panel, { bottom }]}>
      {SENS_LABELS.map((label, index) => (
        <Pressable
          accessibilityRole="radio"
          aria-checked={index === current}
          key={label}
          onPress={() => {
            // Not awaited: the index changes before the write to storage begins, so the new rate
            // already holds when the panel closes.
            void setOutpostSensitivity(index);
            onClose();
          }}
          style={[styles.step, index === current && styles.current]}
        >
          <GameText style={[styles.label, index === current && styles.currentLabel]}>{label}</GameText>
        </Pressable>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  panel: { ...PLATE, position: 'absolute', alignSelf: 'center', flexDirection: 'row', padding: 4, borderRadius: 14 },
  step: {
    minWidth: 48,
    height: 44,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 8,
    borderRadius: 10,
  },
  current: { backgroundColor: INK.accent },
  label: { fontFamily: appFonts.poppins.semiBold, fontSize: 12, color: INK.text },
  currentLabel: { color: '#1A1206' },
});
