import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import type { ComponentProps } from 'react';
import { StyleSheet, View } from 'react-native';

import { appFonts } from '@/kit/theme/appFonts';
import { GameText } from '@/play/kit/GameText';

type Props = {
  readonly icon: ComponentProps<typeof MaterialCommunityIcons>['name'];
  readonly label: string;
  /** From 0 to 100. */
  readonly percent: number;
  /** `ink` colours the icon and the label; `color` fills the bar. */
  readonly ink: string;
  readonly color: string;
};

/** A row of the HUD that fills up: the surge's charge, or how close the golem is. */
export function Meter({ icon, label, percent, ink, color }: Props) {
  return (
    <View aria-label={label} aria-valuenow={percent} pointerEvents="none" role="progressbar" style={styles.row}>
      <MaterialCommunityIcons color={ink} name={icon} size={15} />
      <View style={styles.track}>
        <View style={[styles.fill, { width: `${percent}%`, backgroundColor: color }]} />
      </View>
      <GameText style={[styles.label, { color: ink }]}>{label}</GameText>
    </View>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    height: 24,
    paddingHorizontal: 10,
    borderRadius: 12,
    backgroundColor: 'rgba(16,12,40,0.6)',
  },
  track: { flex: 1, height: 6, borderRadius: 3, overflow: 'hidden', backgroundColor: 'rgba(255,255,255,0.16)' },
  fill: { height: 6, borderRadius: 3 },
  label: { fontFamily: appFonts.poppins.extraBold, fontSize: 10, letterSpacing: 1 },
});
