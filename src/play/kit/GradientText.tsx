/*
 * Draws the text twice with the same style: once as the mask that cuts the gradient, and once
 * unseen inside the gradient to give it the text's size.
 */
import MaskedView from '@react-native-masked-view/masked-view';
import { LinearGradient } from 'expo-linear-gradient';
import { type StyleProp, StyleSheet, type TextStyle } from 'react-native';

import { maskKey } from '@/platform/maskKey';

import { GameText } from './GameText';

/**
 * The type demands at least two colours, as a gradient needs a start and an end.
 */
type Ramp = readonly [string, string, ...string[]];

type Props = { readonly children: string; readonly colors?: Ramp; readonly style?: StyleProp<TextStyle> };

export const GOLD_RAMP: Ramp = ['#FFF3C4', '#F4CE5E', '#D89A22'];

/** Text filled with a vertical gradient. Browsers can't mask it and show the ramp's middle colour. */
export function GradientText({ children, colors = GOLD_RAMP, style }: Props) {
  return (
    <MaskedView
      key={maskKey(children)}
      maskElement={<GameText style={[style, styles.mask, { color: fallbackColorOf(colors) }]}>{children}</GameText>}
    >
      <LinearGradient colors={colors}>
        <GameText style={[style, styles.hidden]}>{children}</GameText>
      </LinearGradient>
    </MaskedView>
  );
}

/**
 * Takes index 1 of three colours and index 2 of four. An empty list gives undefined.
 */
export function fallbackColorOf(colors: readonly string[]): string | undefined {
  return colors[Math.floor(colors.length / 2)] ?? colors[0];
}

const styles = StyleSheet.create({ mask: { backgroundColor: 'transparent' }, hidden: { opacity: 0 } });
