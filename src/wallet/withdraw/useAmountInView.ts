import { useEffect, useRef, useState } from 'react';
import type { LayoutChangeEvent, ScrollView } from 'react-native';

/**
 * The withdrawal's keypad is fixed at the foot, which leaves a small phone little room. Typing scrolls the amount card
 * to the top, with its notes below.
 */
export function useAmountInView(amountText: string) {
  const scroller = useRef<ScrollView>(null);
  // A browser reports a layout when a size changes but not when a view moves, so the card's place comes from the form.
  const [formEnd, setFormEnd] = useState(0);
  const [cardHeight, setCardHeight] = useState(0);

  useEffect(() => {
    const isTyping = amountText !== '';
    scroller.current?.scrollTo({ y: isTyping ? Math.max(0, formEnd - cardHeight) : 0 });
  }, [amountText, formEnd, cardHeight]);

  return {
    scroller,
    onFormLayout: ({ nativeEvent: { layout } }: LayoutChangeEvent) => setFormEnd(layout.y + layout.height),
    onAmountLayout: ({ nativeEvent: { layout } }: LayoutChangeEvent) => setCardHeight(layout.height),
  };
}
