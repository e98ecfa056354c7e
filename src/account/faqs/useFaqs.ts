/*
 * Loads the FAQ categories and keeps the search text and the set of expanded keys beside them. The
 * filtered list is worked out anew on every render, while an effect adds the keys of matches to
 * the set when the data or the search changes.
 */
import { useEffect, useState } from 'react';
import { LayoutAnimation } from 'react-native';

import { callApi } from '@/core/api/callApi';
import { messageOr } from '@/core/api/messageOf';
import { useLoad } from '@/kit/data/useLoad';

import { filterFaqs, matchingKeys } from './faqSearch';
import { faqCategories } from './faqTypes';

const LOAD_FAILED = "Couldn't load FAQs. Try again in a moment.";

export function useFaqs() {
  const faqs = useLoad(fetchFaqs, [], { fallback: messageOr(LOAD_FAILED) });
  const [search, setSearch] = useState('');
  const [expanded, setExpanded] = useState<ReadonlySet<string>>(new Set());
  const { data } = faqs;

  // A search opens its matches and never closes anything.
  useEffect(() => {
    const keys = matchingKeys(data ?? [], search);
    if (keys.length > 0) setExpanded((before) => new Set([...before, ...keys]));
  }, [data, search]);

  function toggle(key: string) {
    // Has to come before the state update, because it animates the next layout change.
    LayoutAnimation.configureNext(LayoutAnimation.Presets.easeInEaseOut);
    setExpanded((before) => {
      const next = new Set(before);
      // `delete` returns false for a key that was absent, so this line closes an open entry and
      // opens a closed one.
      if (!next.delete(key)) next.add(key);
      return next;
    });
  }

  return { faqs, categories: filterFaqs(data ?? [], search), search, setSearch, expanded, toggle };
}

function fetchFaqs(token: string) {
  return callApi('GET', '/v1/faqs', { token, schema: faqCategories, fallback: LOAD_FAILED });
}
