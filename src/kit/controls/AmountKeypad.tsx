/*
 * Draws the keys for typing an amount and reports each press through `onKey`. It keeps no text of
 * its own: the caller applies the key to its amount. The window decides the arrangement of the
 * rows, the height of the keys and the gaps.
 */
import { StyleSheet, View } from 'react-native';

import { KEYPAD_ROWS, TURNED_KEYPAD_ROWS, type AmountKey } from '@/core/money/typedAmount';
import { useDoubleTapShield } from '@/kit/messages/DoubleTapShield';
import { MIN_TOUCH, radius, space } from '@/kit/theme/tokens';
import { useAppTheme } from '@/kit/theme/useAppTheme';
import { useIsLowWindow } from '@/kit/theme/useIsLowWindow';
import { useIsTurned } from '@/kit/theme/useIsTurned';

import { AppText } from './AppText';
import { Icon } from './Icon';
import { Row } from './Row';
import { Touchable } from './Touchable';

/**
 * Keys not listed here are spoken as they are written, so digits need no entry.
 */
const SPOKEN: Partial<Record<AmountKey, string>> = { '.': 'Decimal point', backspace: 'Backspace' };

/** The on-screen keys for an amount: `onKey={(key) => setText((text) => pressAmountKey(text, key))}`. */
export function AmountKeypad({ onKey }: { readonly onKey: (key: AmountKey) => void }) {
  const { colors } = useAppTheme();
  // The second tap of a double tap on the button that led here would type a digit.
  useDoubleTapShield(true);
  const [height, gap] = useIsLowWindow() ? [MIN_TOUCH, space.xs] : [52, space.sm];
  // Each row is keyed by its first key, so no two rows of a table may begin with the same one.
  // `useIsTurned` may stand inside the JSX because it is reached on every render.
  return (
    <View style={{ gap }}>
      {(useIsTurned() ? TURNED_KEYPAD_ROWS : KEYPAD_ROWS).map((keys) => (
        <Row key={keys[0]} gap={gap}>
          {keys.map((key) => (
            <Touchable
              key={key}
              label={SPOKEN[key] ?? key}
              onPress={() => onKey(key)}
              style={[styles.key, { height, backgroundColor: colors.cardSurface }]}
            >
              {key === 'backspace' ? (
                <Icon name="backspace-outline" size={24} />
              ) : (
                <AppText weight="medium" size={22}>
                  {key}
                </AppText>
              )}
            </Touchable>
          ))}
        </Row>
      ))}
    </View>
  );
}

/**
 * The height is left out because it depends on the window; `flex` shares a row's width equally
 * among its keys.
 */
const styles = StyleSheet.create({
  key: { flex: 1, alignItems: 'center', justifyContent: 'center', borderRadius: radius.control },
});
