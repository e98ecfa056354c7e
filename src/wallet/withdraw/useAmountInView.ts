import { useEffect, useRef, useState } from 'react';
import type { LayoutChangeEvent, ScrollView } from 'react-native';

import { space } from '@/kit/theme/tokens';

/** May stay under the keypad at the start, which keeps more of the payout account in view. */
const CARD_PADDING = space.lg;

/**
 * The withdrawal's keypad is fixed at the foot, which leaves a small phone little room. The screen opens scrolled just
 * far enough to show the amount card at the form's end. Typing scrolls the card to the top, with its notes below.
 */
export function useAmountInView(amountText: string) {
  const scroller = useRef<ScrollView>(null);
  const [room, setRoom] = useState(Infinity);
  // A browser reports a layout when a size changes but not when a view moves, so the card's place comes from the form.
  const [formEnd, setFormEnd] = useState(0);
  const [cardHeight, setCardHeight] = useState(0);

  useEffect(() => {
    const isTyping = amountText !== '';
    scroller.current?.scrollTo({
      y: Math.max(0, formEnd - (isTyping ? cardHeight : room + CARD_PADDING)),
      animated: isTyping,
    });
  }, [amountText, formEnd, cardHeight, room]);

  return {
    scroller,
    onScrollerLayout: ({ nativeEvent: { layout } }: LayoutChangeEvent) => setRoom(layout.height),
    onFormLayout: ({ nativeEvent: { layout } }: LayoutChangeEvent) => setFormEnd(layout.y + layout.height),
    onAmountLayout: ({ nativeEvent: { layout } }: LayoutChangeEvent) => setCardHeight(layout.height),
  };
}
