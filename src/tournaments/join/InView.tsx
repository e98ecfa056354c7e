import { type RefObject, useEffect, useState } from 'react';
import { type ScrollView, View, type ViewProps } from 'react-native';

type Props = ViewProps & {
  /** The sheet's body, of which this must be a direct child. */
  readonly body: RefObject<ScrollView | null>;
  /** The body scrolls here whenever this becomes true. */
  readonly when: boolean;
};

const SCROLL = { delayMs: 60, margin: 24 } as const;

/** The join sheet is two screens high, so a part that the player must see before confirming scrolls itself into view. */
export function InView({ body, when, ...view }: Props) {
  const [top, setTop] = useState<number | null>(null);

  useEffect(() => {
    if (!when) return undefined;
    const timer = setTimeout(() => {
      if (top === null) body.current?.scrollToEnd();
      else body.current?.scrollTo({ y: Math.max(0, top - SCROLL.margin) });
    }, SCROLL.delayMs);
    return () => clearTimeout(timer);
  }, [when, top, body]);

  return <View {...view} onLayout={({ nativeEvent }) => setTop(nativeEvent.layout.y)} />;
}
