/*
 * Shows a searchable list in a sheet and reports the value of the pressed row. It filters the
 * caller's choices on each render and leaves closing to the caller, since it is visible for as
 * long as it is mounted.
 */
import { useState } from 'react';

import { AppText } from '@/kit/controls/AppText';
import { ListRow } from '@/kit/controls/ListRow';
import { SearchField } from '@/kit/controls/SearchField';
import { Skeleton } from '@/kit/data/Skeleton';
import { SheetScaffold } from '@/kit/messages/SheetScaffold';
import { space } from '@/kit/theme/tokens';

import type { Choice } from './corridorFields';

type Props = {
  readonly title: string;
  /** Null while they load. */
  readonly choices: readonly Choice[] | null;
  readonly onChoose: (value: string) => void;
  readonly onClose: () => void;
};

/** Picks a bank, a country or an option from a list that can be searched. */
export function ChoiceSheet({ title, choices, onChoose, onClose }: Props) {
  const [search, setSearch] = useState('');
  const wanted = search.trim().toLowerCase();
  // The value is searched as well as the label, so "gb" finds United Kingdom by its code. An empty
  // search is contained in every text and keeps the full list. Null choices leave this undefined,
  // which draws the skeleton, while an empty array draws "No results."
  const found = choices?.filter(({ label, value }) =>
    [label, value].some((text) => text.toLowerCase().includes(wanted)),
  );
  return (
    <SheetScaffold
      visible
      title={title}
      maxWidth={560}
      onRequestClose={onClose}
      sheetStyle={{ maxHeight: '75%' }}
      header={<SearchField placeholder="Search…" value={search} onChangeText={setSearch} />}
      contentContainerStyle={{ paddingTop: space.sm }}
    >
      {found?.map(({ value, label }) => (
        <ListRow key={value} title={label} chevron={false} onPress={() => onChoose(value)} />
      )) ?? <Skeleton count={5} height={44} />}
      {found?.length === 0 ? (
        <AppText muted center style={{ padding: space.xl }}>
          No results.
        </AppText>
      ) : null}
    </SheetScaffold>
  );
}
