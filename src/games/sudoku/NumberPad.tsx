import { StyleSheet, View } from 'react-native';

import { AppText } from '@/kit/controls/AppText';
import { Icon } from '@/kit/controls/Icon';
import { useAppTheme } from '@/kit/theme/useAppTheme';
import { type Room, useBoard } from '@/play/attempt/useGameRoom';
import { GameKey } from '@/play/kit/GameKey';

import { GRID, type SudokuState } from './engine';
import { DIGITS } from './useSudokuMoves';

type Props = {
  readonly room: Room<SudokuState>;
  readonly cell: number;
  readonly disabled: boolean;
  readonly onDigit: (digit: number) => void;
};

const MAX_KEY = 54;

/** Nine keys in a row; beside the board of a turned phone they wrap. */
export function NumberPad({ room, cell, disabled, onDigit }: Props) {
  const { colors } = useAppTheme();
  const board = useBoard(room, (state) => state.board);
  const side = Math.min(MAX_KEY, cell);
  const fontSize = Math.round(cell * 0.52);
  return (
    <View style={styles.pad}>
      {DIGITS.map((digit) => {
        const left = GRID - board.filter((other) => other === digit).length;
        return (
          <GameKey
            disabled={disabled || left <= 0}
            key={digit}
            label={`Place ${digit}, ${left > 0 ? `${left} left` : 'done'}`}
            onPress={() => onDigit(digit)}
            style={{ width: side, height: Math.max(side, 48), borderRadius: 10 }}
          >
            <AppText
              allowFontScaling={false}
              family="inter"
              size={fontSize}
              style={{ lineHeight: fontSize + 3 }}
              weight="bold"
            >
              {digit}
            </AppText>
            {left > 0 ? (
              <AppText allowFontScaling={false} color={colors.cta} family="inter" size={10} weight="semiBold">
                {left}
              </AppText>
            ) : (
              <Icon color="success" name="checkmark" size={11} style={styles.done} />
            )}
          </GameKey>
        );
      })}
    </View>
  );
}

const styles = StyleSheet.create({
  pad: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', gap: 2 },
  done: { lineHeight: 14 },
});
