/*
 * Puts the tournaments tab together: a format switch in the toolbar and, below it, the list of
 * cards with its heading, currency chips, empty messages and invite dialog. The player's choices
 * are created in the outer component and passed to the inner one, which turns them into the list
 * state that the parts below read and change. Another day of the week is not a separate screen:
 * its programme fills the list's empty slot.
 */
import { useState } from 'react';
import { StyleSheet } from 'react-native';

import { getCurrencySymbol } from '@/core/money/currencies';
import { useMonetizationConfig } from '@/core/money/monetization';
import { CardGrid, chunk } from '@/kit/controls/CardGrid';
import { ChipRow } from '@/kit/controls/ChipRow';
import { Screen } from '@/kit/controls/Screen';
import { DataList } from '@/kit/data/DataList';
import { DrawTogether } from '@/kit/data/DrawTogether';
import { Skeleton } from '@/kit/data/Skeleton';
import { space } from '@/kit/theme/tokens';
import { useAppLayout } from '@/kit/theme/useAppLayout';
import { TopHeaderBar } from '@/shell/frame/TopHeaderBar';

import { InviteCodeDialog } from './InviteCodeDialog';
import { ListHeading } from './ListHeading';
import { NoTournaments } from './NoTournaments';
import { OtherDay } from './OtherDay';
import { TournamentCard } from './TournamentCard';
import { type ListChoices, type TournamentList, useListChoices, useTournamentList } from './useTournamentList';

/**
 * The constant assertion keeps each key a literal, so the chip row hands setFormat one of the two
 * formats and not just any string.
 */
const FORMATS = [
  { key: 'GROUP', label: 'Group Play', icon: 'people' },
  { key: 'LEADERBOARD', label: 'Leaderboard', icon: 'podium' },
] as const;

/** The root of the Tournaments tab: today's tournaments, and the programme of the week's other days. */
export function TournamentsScreen() {
  // The toolbar and the cards use the same choices, so they have to be created above both.
  const choices = useListChoices();
  return (
    <Screen
      header={<TopHeaderBar />}
      toolbar={<ChipRow tabs options={FORMATS} value={choices.format} onChange={choices.setFormat} />}
    >
      <DrawTogether skeleton={<Skeleton count={3} height={200} style={styles.skeleton} />}>
        <TournamentCards choices={choices} />
      </DrawTogether>
    </Screen>
  );
}

/**
 * Rendered inside DrawTogether, so the list and configuration hooks run beneath it, not beside it.
 */
function TournamentCards({ choices }: { readonly choices: ListChoices }) {
  const list = useTournamentList(choices);
  const { config } = useMonetizationConfig();
  const columns = useAppLayout().canTwoColumn ? 2 : 1;
  // Held here because the button that opens the dialog sits in the list header. The dialog stays
  // mounted next to the list when closed, which is what preserves its typed text.
  const [isCodeOpen, setCodeOpen] = useState(false);
  // While otherDay is set, the chips disappear and the day's programme replaces the message about
  // missing cards. This needs the list to have no cards for that time, since the empty slot is for
  // a list without rows.
  const { state, otherDay, priceCurrencies } = list;

  // Each list row is a chunk of cards: five cards in two columns make three rows, the last with
  // one card. The row key joins the ids, so it changes with the row's cards. Position is row plus
  // column, which gives cards side by side, and cards one above the other, different placeholder
  // gradients.
  return (
    <>
      <DataList
        state={state}
        rows={chunk(list.cards, columns)}
        keyOf={(cards) => `r-${cards.map(({ _id }) => _id).join('-')}`}
        renderRow={(cards, row) => (
          <CardGrid columns={columns}>
            {cards.map((card, column) => (
              <TournamentCard
                key={card._id}
                tournament={card}
                position={row + column}
                priceCurrencies={priceCurrencies}
                config={config}
              />
            ))}
          </CardGrid>
        )}
        header={
          <>
            <ListHeading list={list} onEnterCode={() => setCodeOpen(true)} />
            {otherDay ? null : <CurrencyChips list={list} />}
          </>
        }
        skeleton={<Skeleton count={3} height={300} />}
        empty={
          otherDay ? (
            <OtherDay day={otherDay} schedule={list.schedule} onToday={() => list.selectDate(null)} />
          ) : (
            <NoTournaments list={list} />
          )
        }
      />
      <InviteCodeDialog visible={isCodeOpen} onClose={() => setCodeOpen(false)} />
    </>
  );
}

/**
 * Null is the key of "All currencies", the same value that means no filter, so the chip row has to
 * accept null beside strings.
 */
function CurrencyChips({ list: { chips, filter, setFilter } }: { readonly list: TournamentList }) {
  // Without this, a lone "All currencies" chip would appear with nothing to choose from.
  if (chips.length === 0) return null;
  // GLOBAL is a filter key and not a currency, so it gets a word, while a code gets its symbol in
  // front, as in "₦ NGN".
  const options = chips.map((key) => ({
    key,
    label: key === 'GLOBAL' ? 'Global' : `${getCurrencySymbol(key)} ${key}`,
  }));
  return (
    <ChipRow<string | null>
      label="Currency"
      options={[{ key: null, label: 'All currencies' }, ...options]}
      value={filter}
      onChange={setFilter}
    />
  );
}

const styles = StyleSheet.create({ skeleton: { paddingHorizontal: space.gutter, paddingTop: 34 } });
