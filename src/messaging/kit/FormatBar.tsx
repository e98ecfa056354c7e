/*
 * Offers the three text formats and holds the function that applies one. The buttons report a
 * marker and leave the text alone; `wrapSelection` works out the new text and selection from plain
 * values, without touching any state.
 */
import { StyleSheet } from 'react-native';

import { AppText } from '@/kit/controls/AppText';
import { Row } from '@/kit/controls/Row';
import { Touchable } from '@/kit/controls/Touchable';
import { MIN_TOUCH } from '@/kit/theme/tokens';

/** In UTF-16 code units; `start` may lie after `end`. */
export type Selection = { readonly start: number; readonly end: number };

/**
 * What remains besides marker, glyph and label is spread onto the button's text, so each glyph is
 * drawn in its own format.
 */
const FORMATS = [
  { marker: '*', glyph: 'B', label: 'Bold', weight: 'bold', style: undefined },
  { marker: '_', glyph: 'I', label: 'Italic', weight: 'regular', style: { fontStyle: 'italic' } },
  { marker: '~', glyph: 'S', label: 'Strikethrough', weight: 'regular', style: { textDecorationLine: 'line-through' } },
] as const;

export function FormatBar({
  disabled,
  onPress,
}: {
  readonly disabled: boolean;
  readonly onPress: (marker: string) => void;
}) {
  return (
    <Row role="toolbar" aria-label="Formatting" gap={0}>
      {FORMATS.map(({ marker, glyph, label, ...look }) => (
        <Touchable key={marker} label={label} disabled={disabled} onPress={() => onPress(marker)} style={styles.button}>
          <AppText size={15} muted {...look}>
            {glyph}
          </AppText>
        </Touchable>
      ))}
    </Row>
  );
}

/** The text with a marker on both sides of the selection. */
export function wrapSelection(value: string, { start, end }: Selection, marker: string) {
  // Puts the ends in order, as a selection may run backwards.
  const [from, to] = [Math.min(start, end), Math.max(start, end)];
  const text = value.slice(0, from) + marker + value.slice(from, to) + marker + value.slice(to);
  // Selecting 'world' in 'hello world' backwards (11 to 6) gives 'hello *world*' with 6 to 13
  // selected, markers included. A bare caret at 3 moves to 4, between the two markers, ready for
  // typing. The 1 and the 2 hold for one-character markers.
  return { text, selection: from === to ? { start: from + 1, end: from + 1 } : { start: from, end: to + 2 } };
}

const styles = StyleSheet.create({
  button: { width: MIN_TOUCH, height: 28, alignItems: 'center', justifyContent: 'center' },
});
