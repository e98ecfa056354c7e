import { memo } from 'react';
import { StyleSheet, View } from 'react-native';

import { AppText } from '@/kit/controls/AppText';
import { Icon } from '@/kit/controls/Icon';
import { useIsTurned } from '@/kit/theme/useIsTurned';
import { type Room, useBoard } from '@/play/attempt/useGameRoom';
import { GameKey } from '@/play/kit/GameKey';

import { GRID, type SudokuState } from './engine';
import { type Selection, useHasSelection } from './selection';
import { DIGITS } from './useSudokuMoves';

type Props = {
  readonly room: Room<SudokuState>;
  readonly cell: number;
  readonly selection: Selection;
  readonly onDigit: (digit: number) => void;
};

const KEY = { most: 54, besideGrid: 44 } as const;

/** Nine keys in a row, or a block of them beside the grid of a turned phone. Every move dims the pad as a whole, so that no key has to render. */
export function NumberPad({ room, cell, selection, onDigit }: Props) {
  const isLit = useHasSelection(selection) && room.isPlaying;
  const board = useBoard(room, (state) => state.board);
  const isBeside = useIsTurned();
  const side = isBeside ? KEY.besideGrid : Math.min(KEY.most, cell);
  return (
    <View aria-disabled={!isLit} role="group" style={[styles.pad, isBeside && styles.beside, !isLit && styles.dimmed]}>
      {DIGITS.map((digit) => (
        <DigitKey
          digit={digit}
          key={digit}
          left={GRID - board.filter((other) => other === digit).length}
          onDigit={onDigit}
          side={side}
        />
      ))}
    </View>
  );
}

type KeyProps = Pick<Props, 'onDigit'> & { readonly digit: number; readonly left: number; readonly side: number };

/** Memoised because a move changes the count on only one key. */
const DigitKey = memo(function DigitKey({ digit, left, side, onDigit }: KeyProps) {
  const fontSize = Math.round(side * 0.52);
  return (
    <GameKey
      disabled={left <= 0}
      label={`Place ${digit}, ${left > 0 ? `${left} left` : 'done'}`}
      onPress={() => onDigit(digit)}
      style={{ width: side, height: Math.max(side, 44), borderRadius: 10 }}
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
        <AppText allowFontScaling={false} color="cta" family="inter" size={10} weight="semiBold">
          {left}
        </AppText>
      ) : (
        <Icon color="success" name="checkmark" size={11} style={styles.done} />
      )}
    </GameKey>
  );
});

const styles = StyleSheet.create({
  pad: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', gap: 2 },
  // Three keys a row.
  beside: { alignSelf: 'center', maxWidth: 3 * KEY.besideGrid + 4 },
  // It still takes touches: on a busy phone a digit may come before its cell is drawn as selected.
  dimmed: { opacity: 0.55 },
  done: { lineHeight: 14 },
});
