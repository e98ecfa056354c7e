import { memo } from 'react';
import { StyleSheet, View } from 'react-native';

import { AppText } from '@/kit/controls/AppText';
import { Icon } from '@/kit/controls/Icon';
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

const MAX_KEY = 54;

/** Nine keys in a row, which wrap in landscape. Every move dims the pad as a whole, so that no key has to render. */
export function NumberPad({ room, cell, selection, onDigit }: Props) {
  const isLit = useHasSelection(selection) && room.isPlaying;
  const board = useBoard(room, (state) => state.board);
  return (
    <View aria-disabled={!isLit} role="group" style={[styles.pad, !isLit && styles.dimmed]}>
      {DIGITS.map((digit) => (
        <DigitKey
          cell={cell}
          digit={digit}
          key={digit}
          left={GRID - board.filter((other) => other === digit).length}
          onDigit={onDigit}
        />
      ))}
    </View>
  );
}

type KeyProps = Pick<Props, 'cell' | 'onDigit'> & { readonly digit: number; readonly left: number };

/** Memoised because a move changes the count on only one key. */
const DigitKey = memo(function DigitKey({ digit, left, cell, onDigit }: KeyProps) {
  const side = Math.min(MAX_KEY, cell);
  const fontSize = Math.round(cell * 0.52);
  return (
    <GameKey
      disabled={left <= 0}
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
  dimmed: { opacity: 0.55, pointerEvents: 'none' },
  done: { lineHeight: 14 },
});
