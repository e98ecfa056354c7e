/*
 * Lays out a note from the caller beside a small timer icon in a tinted, centred band. It keeps no
 * state and doesn't touch a clock itself.
 */
import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { StyleSheet, Text, View } from 'react-native';

import { appFonts } from '@/kit/theme/appFonts';

const INK = '#C9B8FF';

/** Says what the open help card means for the clock. Screen readers announce it when it changes. */
export function GuidePauseNote({ note }: { readonly note: string }) {
  return (
    <View accessibilityLiveRegion="polite" style={styles.band}>
      <MaterialCommunityIcons color={INK} name="timer-pause-outline" size={15} />
      <Text style={styles.text}>{note}</Text>
    </View>
  );
}

/**
 * `flexShrink` lets a long note wrap inside the row instead of pushing past the edge of the band.
 */
const styles = StyleSheet.create({
  band: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 6,
    paddingVertical: 7,
    paddingHorizontal: 12,
    borderRadius: 12,
    backgroundColor: 'rgba(8,5,20,0.45)',
  },
  text: {
    flexShrink: 1,
    fontFamily: appFonts.poppins.medium,
    fontSize: 12,
    lineHeight: 17,
    color: INK,
    textAlign: 'center',
  },
});
