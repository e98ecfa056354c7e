import { useEffect, useState } from 'react';
import { type StyleProp, type TextStyle } from 'react-native';
import { useReducedMotion } from 'react-native-reanimated';

import { GameText } from '@/play/kit/GameText';
import { grouped } from '@/play/kit/grouped';

const COUNT_MS = 700;

/** Counts from 0 up to a final score, each time it changes. */
export function ScoreTicker({
  value,
  textStyle,
}: {
  readonly value: number;
  readonly textStyle?: StyleProp<TextStyle>;
}) {
  const isStill = useReducedMotion();
  const [shown, setShown] = useState(0);
  useEffect(() => {
    const startedAt = performance.now();
    let frame = 0;
    const count = (at: number) => {
      const way = isStill ? 1 : Math.min(1, Math.max(0, at - startedAt) / COUNT_MS);
      setShown(Math.round((1 - (1 - way) ** 3) * value));
      if (way < 1) frame = requestAnimationFrame(count);
    };
    frame = requestAnimationFrame(count);
    return () => cancelAnimationFrame(frame);
  }, [value, isStill]);
  // The label holds the final value, so that a screen reader doesn't read the counting digits.
  return (
    <GameText accessibilityLabel={grouped(value)} style={textStyle}>
      {grouped(shown)}
    </GameText>
  );
}
