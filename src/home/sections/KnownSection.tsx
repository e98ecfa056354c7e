import type { ReactNode } from 'react';

import { type ListSection, selectSectionKnown } from '@/home/homeSlice';
import { useAppSelector } from '@/store/hooks';

/** The empty view of a section of the feed. It shows only when the service has said that there are no rows. */
export function KnownSection({ name, children }: { readonly name: ListSection; readonly children: ReactNode }) {
  return useAppSelector(selectSectionKnown(name)) ? children : null;
}
