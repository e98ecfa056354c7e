import { type RefObject, useEffect, useState } from 'react';
import { type ScrollView, View } from 'react-native';

import { IconNote } from '@/wallet/IconNote';

type Props = { readonly text: string; readonly body: RefObject<ScrollView | null> };

const SCROLL = { delayMs: 60, margin: 24 } as const;

/** Why the join failed. The sheet is taller than the screen, so the row scrolls itself into view. */
export function JoinError({ text, body }: Props) {
  const [top, setTop] = useState<number | null>(null);

  useEffect(() => {
    const timer = setTimeout(() => {
      if (top === null) body.current?.scrollToEnd();
      else body.current?.scrollTo({ y: Math.max(0, top - SCROLL.margin) });
    }, SCROLL.delayMs);
    return () => clearTimeout(timer);
  }, [top, body]);

  return (
    <View role="alert" aria-live="assertive" onLayout={({ nativeEvent }) => setTop(nativeEvent.layout.y)}>
      <IconNote icon="alert-circle" tint="danger">
        {text}
      </IconNote>
    </View>
  );
}
