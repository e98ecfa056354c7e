/*
 * Draws a tinted box with a coloured bar on its left, holding an optional one-line title and a
 * body cut to `lines`. Either text is left out when it is empty.
 */
import { StyleSheet, View } from 'react-native';

import { AppText } from '@/kit/controls/AppText';
import { colorOf, type Paint, tintOf } from '@/kit/theme/paint';
import { space } from '@/kit/theme/tokens';
import { useAppTheme } from '@/kit/theme/useAppTheme';

type Props = { readonly title?: string; readonly text: string; readonly lines: number; readonly bar?: Paint };

/** The message that is being answered, behind an accent bar. */
export function Quote({ title, text, lines, bar = 'primary' }: Props) {
  const theme = useAppTheme();
  // These colours depend on the theme, so they are worked out on each render and laid over the
  // static styles.
  const surface = { backgroundColor: tintOf(theme, 'onBackground', 0.06), borderLeftColor: colorOf(theme, bar) };
  return (
    <View style={[styles.quote, surface]}>
      {title ? (
        <AppText variant="caption" weight="semiBold" numberOfLines={1}>
          {title}
        </AppText>
      ) : null}
      {text ? (
        <AppText variant="caption" numberOfLines={lines} style={styles.text}>
          {text}
        </AppText>
      ) : null}
    </View>
  );
}

const styles = StyleSheet.create({
  quote: { paddingHorizontal: space.sm, paddingVertical: 6, borderLeftWidth: 3, borderRadius: 6 },
  text: { opacity: 0.75 },
});
