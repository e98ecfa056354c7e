/*
 * Draws a screen's title in capitals, centred, with a back arrow at its left when one is asked for
 * and has somewhere to lead. Whether there is history is kept in state and read again on focus,
 * and the press itself goes to `useHierarchicalBack`.
 */
import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { useFocusEffect, useRouter, type Href } from 'expo-router';
import { useState } from 'react';
import { StyleSheet, Text, View, type StyleProp, type TextStyle, type ViewStyle } from 'react-native';

import { appFonts } from '@/kit/theme/appFonts';
import { useAppTheme } from '@/kit/theme/useAppTheme';

import { Touchable } from './Touchable';
import { useHierarchicalBack } from './useHierarchicalBack';

type Props = {
  readonly title: string;
  /**
   * A plain flag, not a hook, in spite of its prefix.
   */
  readonly useBackButton?: boolean;
  /** Where back leads when there is no history. */
  readonly fallbackHref?: Href;
  readonly headerStyle?: StyleProp<ViewStyle>;
  readonly textStyle?: StyleProp<TextStyle>;
};

/** Titles longer than this get a smaller font, because `adjustsFontSizeToFit` does nothing in a browser. */
const LONG_TITLE = 20;

export function AppTitleHeader({ title, useBackButton, fallbackHref, headerStyle, textStyle }: Props) {
  const { colors } = useAppTheme();
  const router = useRouter();
  const back = useHierarchicalBack(fallbackHref);
  // A screen opened by a link renders before the router knows its history, so check again on focus.
  const [canGoBack, setCanGoBack] = useState(() => router.canGoBack());
  // The callback is new on every render, so the effect also runs after renders while focused.
  // Setting an unchanged boolean changes nothing, which keeps this from looping.
  useFocusEffect(() => setCanGoBack(router.canGoBack()));
  // With neither history nor a fallback the arrow is left out, even if `useBackButton` is set.
  const hasArrow = Boolean(useBackButton && (canGoBack || fallbackHref));

  // The empty slot at the right is as wide as the arrow's, 35, or the title would sit off centre.
  // A title of 20 characters keeps the font size of 23, and one of 21 gets 19 unless `textStyle`
  // sets another.
  return (
    <View style={[styles.row, headerStyle]}>
      {hasArrow ? (
        <Touchable label="Back" onPress={back} style={styles.slot}>
          <MaterialCommunityIcons aria-hidden name="arrow-left" size={24} color={colors.onBackground} />
        </Touchable>
      ) : null}
      <Text
        accessibilityRole="header"
        numberOfLines={2}
        adjustsFontSizeToFit
        style={[styles.title, title.length > LONG_TITLE && styles.long, { color: colors.onBackground }, textStyle]}
      >
        {title}
      </Text>
      {hasArrow ? <View style={styles.slot} /> : null}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', minHeight: 50, marginTop: 15 },
  slot: { width: 35, height: 50, justifyContent: 'center' },
  title: {
    flex: 1,
    textAlign: 'center',
    textTransform: 'uppercase',
    fontFamily: appFonts.robotoCondensed.bold,
    fontSize: 23,
  },
  long: { fontSize: 19 },
});
