/*
 * Serves a document by key and language, starting with the caller's fallback and replacing it when
 * the service answers with a body. Loading starts again when the key, the language, a value in
 * `deps` or the refresh counter changes.
 */
import { useState } from 'react';

import { messageOf } from '@/core/api/messageOf';
import { useFetchOnMount } from '@/kit/data/useFetchOnMount';
import { useAppSelector } from '@/store/hooks';

import { fetchAppContent } from './fetchAppContent';

type Options = {
  readonly locale?: string;
  /** Further values whose change loads the document again. */
  readonly deps?: readonly unknown[];
};

type Content<T> = {
  readonly data: T;
  readonly loading: boolean;
  readonly error: string | null;
  readonly source: 'fallback' | 'network';
};

/** A built-in document until the service's newer one has arrived. */
export function useAppContent<T>(key: string, fallback: T, { locale, deps = [] }: Options = {}) {
  const displayLanguage = useAppSelector((state) => state.display.language);
  // An empty locale or display language is skipped too, down to 'en'.
  const language = locale || displayLanguage || 'en';
  const [content, setContent] = useState<Content<T>>({
    data: fallback,
    loading: true,
    error: null,
    source: 'fallback',
  });
  const [reload, setReload] = useState(0);

  useFetchOnMount(
    async (signal) => {
      // The document on show stays while loading; a failure or an answer without a body leaves it
      // and its `source` unchanged.
      setContent((before) => ({ ...before, loading: true, error: null }));
      let change: Partial<Content<T>> = {};
      try {
        const { body } = (await fetchAppContent<T>(key, language)).data;
        if (body) change = { data: body, source: 'network' };
      } catch (failure) {
        change = { error: messageOf(failure) ?? 'Failed to load content' };
      }
      // An aborted load writes nothing, so it cannot overwrite the state of a later one.
      if (!signal.aborted) setContent((before) => ({ ...before, ...change, loading: false }));
    },
    [key, language, reload, ...deps],
  );

  return { ...content, refresh: () => setReload((count) => count + 1) };
}
