import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { useFocusEffect, useRouter, type Href } from 'expo-router';
import { useState, type ReactNode } from 'react';
import { StyleSheet, Text, View, type StyleProp, type TextStyle, type ViewStyle } from 'react-native';

import { appFonts } from '@/kit/theme/appFonts';
import { useAppTheme } from '@/kit/theme/useAppTheme';

import { Touchable } from './Touchable';
import { useHierarchicalBack } from './useHierarchicalBack';

type Props = {
  readonly title: string;
  readonly useBackButton?: boolean;
  /** Where back leads when there is no history. */
  readonly fallbackHref?: Href;
  /** What the arrow does in place of going back, such as returning to a form's previous step. */
  readonly onBack?: () => void;
  /** Draws the arrow as a cross named "Close". */
  readonly closes?: boolean;
  /** A small mark at the end of the row, opposite the arrow. */
  readonly trailing?: ReactNode;
  readonly headerStyle?: StyleProp<ViewStyle>;
  readonly textStyle?: StyleProp<TextStyle>;
};

export function AppTitleHeader({
  title,
  useBackButton,
  fallbackHref,
  onBack,
  closes,
  trailing,
  headerStyle,
  textStyle,
}: Props) {
  const { colors } = useAppTheme();
  const router = useRouter();
  const back = useHierarchicalBack(fallbackHref);
  // A screen that a link opened is drawn before the router knows what lies beneath it.
  const [canGoBack, setCanGoBack] = useState(() => router.canGoBack());
  useFocusEffect(() => setCanGoBack(router.canGoBack()));
  const hasArrow = Boolean(useBackButton && (canGoBack || fallbackHref));

  return (
    <View style={[styles.row, headerStyle]}>
      {hasArrow ? (
        <Touchable label={closes ? 'Close' : 'Back'} onPress={onBack ?? back} style={styles.slot}>
          <MaterialCommunityIcons
            aria-hidden
            name={closes ? 'close' : 'arrow-left'}
            size={24}
            color={colors.onBackground}
          />
        </Touchable>
      ) : null}
      <Text
        accessibilityRole="header"
        numberOfLines={1}
        adjustsFontSizeToFit
        style={[styles.title, { color: colors.onBackground }, textStyle]}
      >
        {title}
      </Text>
      {hasArrow ? <View style={[styles.slot, styles.end]}>{trailing}</View> : null}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', height: 50, marginTop: 15 },
  slot: { width: 35, height: 50, justifyContent: 'center' },
  end: { alignItems: 'flex-end' },
  title: {
    flex: 1,
    textAlign: 'center',
    textTransform: 'uppercase',
    fontFamily: appFonts.robotoCondensed.bold,
    fontSize: 23,
  },
});
