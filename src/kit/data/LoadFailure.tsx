import type { StyleProp, ViewStyle } from 'react-native';

import { ErrorBanner } from '@/kit/messages/ErrorBanner';

import type { LoadState } from './useLoad';

export type ShownLoad = Pick<LoadState, 'status' | 'error'> & { readonly retry?: () => unknown };

/** How a load stands that no `useLoad` holds, judged by what there is to show. */
export function shownLoad(content: unknown, error: string | null, retry?: () => unknown): ShownLoad {
  return { status: content ? 'ready' : error ? 'failed' : 'loading', error, retry };
}

type Props = {
  readonly load: ShownLoad;
  /** 'content': in place of what didn't load. 'beneath': under older content, which must not move. */
  readonly place: 'content' | 'beneath';
  readonly style?: StyleProp<ViewStyle>;
};

/** The banner of a failed load, drawn once by whoever offers both places. It has a cross only beside content. */
export function LoadFailure({ load: { status, error, retry }, place, style }: Props) {
  const isHere = (place === 'content') === (status === 'failed');
  return isHere ? (
    <ErrorBanner
      error={error}
      onRetry={retry && (() => void retry())}
      dismissible={place === 'beneath'}
      style={style}
    />
  ) : null;
}
