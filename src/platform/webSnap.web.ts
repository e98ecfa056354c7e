// A browser ignores `snapToInterval` and snaps by these styles.

/** For the scroll view. Its items come to rest `inset` points from its start. */
export function webSnapTrack(axis: 'x' | 'y', inset: number) {
  return { scrollSnapType: `${axis} mandatory`, [axis === 'x' ? 'scrollPaddingLeft' : 'scrollPaddingTop']: inset };
}

/** For each item. With `stop`, a fast swipe doesn't pass over it. */
export function webSnapItem(stop = false) {
  return { scrollSnapAlign: 'start', scrollSnapStop: stop ? 'always' : 'normal' };
}
