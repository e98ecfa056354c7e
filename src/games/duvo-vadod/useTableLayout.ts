/*
 * Derives the table's scale, header room and bottom margin from what has been measured so far.
 * Until the board area reports its first layout, an estimate from the window size stands in, so
 * the first render already has numbers. The three layout callbacks each store one measurement, and
 * a stored change renders the hook again with new results.
 */
import { useState } from 'react';
import { type LayoutChangeEvent, useWindowDimensions } from 'react-native';

import { useContentInsets } from '@/play/room/useContentInsets';

import { type ChipsPlace, estimateBoardArea, headerRoom, pxPerUnitFor, type Size } from './tableLayout';

const MIN_BOTTOM_MARGIN = 8;

/**
 * Exactly 1 already counts as a change: 100 and 100.6 are near, 100 and 101 are not.
 */
const isNear = (a: number, b: number) => Math.abs(a - b) < 1;

/** The table's scale and place, from measurements of the board area and the header. Changes below a pixel are ignored. */
export function useTableLayout() {
  const window = useWindowDimensions();
  const bottomMargin = Math.max(useContentInsets().bottom, MIN_BOTTOM_MARGIN);
  const [measured, setMeasured] = useState<Size | null>(null);
  const [headerHeight, setHeaderHeight] = useState<number | null>(null);
  const [chips, setChips] = useState<ChipsPlace | null>(null);
  const area = measured ?? estimateBoardArea(window, bottomMargin);

  return {
    ...headerRoom(area, headerHeight, chips),
    pxPerUnit: pxPerUnitFor(area),
    bottomMargin,
    // Returning the last object itself lets React skip the render, so sub-pixel jitter cannot set
    // off a chain of layouts. The comparison is with the last stored size, so slow drift still
    // gets through once it adds up to a pixel.
    onAreaLayout: ({ nativeEvent: { layout } }: LayoutChangeEvent) =>
      setMeasured((last) =>
        last && isNear(last.width, layout.width) && isNear(last.height, layout.height) ? last : layout,
      ),
    onHeaderLayout: ({ nativeEvent: { layout } }: LayoutChangeEvent) =>
      setHeaderHeight((last) => (last !== null && isNear(last, layout.height) ? last : layout.height)),
    onChipsLayout: (place: ChipsPlace) =>
      setChips((last) => (last && isNear(last.y, place.y) && isNear(last.height, place.height) ? last : place)),
  };
}
