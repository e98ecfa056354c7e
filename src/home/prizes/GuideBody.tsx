/*
 * Lays out the prize guide as a column of sections, from the path of the money to the closing
 * rules. It holds the one piece of state, the example the player has picked, and turns it into an
 * example and a row that the summary line and the worked example share. The other sections depend
 * on the guide alone, except the payback table, which follows the chosen entry. Sections without
 * data to show are left out.
 */
import { useState } from 'react';

import { AppText } from '@/kit/controls/AppText';
import { entryRange, formatPercent } from '@/tournaments/feeTexts';
import { ladderBandLabel, ladderPercents, ladderPlacesText } from '@/tournaments/prizeTexts';

import { PaybackSection, TryAnExample } from './GuideExample';
import { Bullets, Cell, Note, Section, Table, Tr } from './GuidePieces';
import {
  type ExampleChoice,
  feeReason,
  freeGamesReason,
  goodToKnowLines,
  levelLines,
  shownExample,
  summaryLine,
  wideBandNote,
} from './guideTexts';
import type { PrizeGuide } from './prizeGuideTypes';

type Props = { readonly guide: PrizeGuide };

/**
 * Flex weights, one per column. A table and its rows must get the same array or their columns stop
 * lining up. In `ladder` the weights add up to 4, so the last column takes half the width.
 */
const WIDTHS = { fees: [1.25, 0.6, 2], ladder: [1.1, 0.9, 2], payAll: [1, 3] } as const;

/** The guide's sections. Every figure comes from the record; the words around them are fixed. */
export function GuideBody({ guide }: Props) {
  // Nulls mean nothing has been picked, and `shownExample` then chooses the defaults. A pick
  // carries just the changed part and is merged into the earlier choice, so changing the entry
  // keeps the chosen number of players.
  const [choice, setChoice] = useState<ExampleChoice>({ key: null, players: null });
  // `example` is missing when the guide has no examples, and `row` when the example has no rows.
  // The summary and the worked example need both; the payback table reads all rows of the example
  // and so needs no chosen one.
  const { example, row } = shownExample(guide, choice);
  // Computed up front because an empty list hides the whole section, title included.
  const levels = levelLines(guide);
  return (
    <>
      <Section
        title="Where the money goes"
        intro="Every player's entry goes into one pool. The platform fee comes off first. What is left is the prize pool, and the best scores share it. A prize is a share of what players paid in, not a promise of winnings."
      >
        {example && row ? (
          <AppText size={13} weight="semiBold" color="accent" tabular>
            {summaryLine(example, row, guide.currency)}
          </AppText>
        ) : null}
      </Section>
      <FeeSection guide={guide} />
      <BonusSection guide={guide} />
      <LadderSection guide={guide} />
      <PayAllSection guide={guide} />
      {example && row ? (
        <TryAnExample
          guide={guide}
          example={example}
          row={row}
          onPick={(pick) => setChoice((before) => ({ ...before, ...pick }))}
        />
      ) : null}
      {example ? <PaybackSection example={example} currency={guide.currency} /> : null}
      {levels.length > 0 ? (
        <Section title="Player levels" intro="Every player has a level in each game. Your levels are on Account.">
          <Bullets lines={levels} />
        </Section>
      ) : null}
      <Section title="Good to know">
        <Bullets lines={goodToKnowLines(guide)} />
      </Section>
    </>
  );
}

function FeeSection({ guide }: Props) {
  // Free games have no tier in this list, so their row is added by hand with a fee of 0. The entry
  // text serves as the React key, so two tiers must not produce the same range text.
  const rows = [
    ...guide.tiers.map((tier) => ({
      entry: entryRange(tier, guide.currency),
      fee: tier.fee_percent,
      why: feeReason(tier),
    })),
    { entry: 'Free games', fee: 0, why: freeGamesReason(guide) },
  ];
  return (
    <Section
      title="The platform fee"
      intro="The fee depends on the size of the entry, and it is shown on every game before you pay. Bigger entries pay a lower fee."
    >
      <Table widths={WIDTHS.fees} head={['Entry', 'Fee', 'Why this fee']}>
        {rows.map(({ entry, fee, why }) => (
          <Tr key={entry} widths={WIDTHS.fees}>
            <Cell strong>{entry}</Cell>
            <Cell strong accent>
              {formatPercent(fee)}
            </Cell>
            <Cell>{why}</Cell>
          </Tr>
        ))}
      </Table>
    </Section>
  );
}

function BonusSection({ guide: { tiers, currency } }: Props) {
  // The record decides just whether a tier takes bonus. "Half" and "50%" are fixed words, so a
  // different limit means editing these strings as well.
  return (
    <Section
      title="Paying with bonus money"
      intro="Bonus money can pay up to half of an entry, and only on games marked “Bonus up to 50%”. Games marked “Cash only” take cash from your balance. The mark is on every game before you join."
    >
      <Bullets
        lines={tiers.map(
          (tier) => `${entryRange(tier, currency)}: ${tier.allows_bonus ? 'bonus can pay up to half' : 'cash only'}`,
        )}
      />
      <Note>Free games need no payment, so bonus is not used there.</Note>
    </Section>
  );
}

function LadderSection({ guide }: Props) {
  // Null when no band pays 4 or more places; the note is then left out.
  const note = wideBandNote(guide);
  // The winner's percentage comes from the guide, but "From 3 players up" is fixed text. A band
  // that pays one place shows 100% without reading its percentages; wider bands list their shares.
  // Index keys suffice because the rows hold no state of their own.
  return (
    <Section
      title="How many places are paid"
      intro={`Only these places are paid, and the number follows how many players scored. From 3 players up, 1st always takes ${formatPercent(guide.winner_percent)}. A player with no score is never paid. Quick groups and daily pots use the same table.`}
    >
      <Table widths={WIDTHS.ladder} head={['Players who scored', 'Places paid', 'Share of the prize pool']}>
        {guide.ladder.map((band, index) => (
          <Tr key={index} widths={WIDTHS.ladder}>
            <Cell strong>{ladderBandLabel(band)}</Cell>
            <Cell>{ladderPlacesText(band)}</Cell>
            <Cell strong accent>
              {band.places <= 1 ? '100%' : `${ladderPercents(band)} %`}
            </Cell>
          </Tr>
        ))}
      </Table>
      {note ? <Note>{note}</Note> : null}
    </Section>
  );
}

function PayAllSection({ guide: { pay_all_rows } }: Props) {
  // Null and an empty list are treated alike, so a currency without such games gets no heading
  // over an empty table.
  if (!pay_all_rows?.length) return null;
  return (
    <Section
      title="Games that pay everyone"
      intro="Some games are set to Pay all: every player who scored is paid, so there is no top-places cutoff. The game says so before you join. The shares depend on how many players scored."
    >
      <Table widths={WIDTHS.payAll} head={['Players who scored', 'Share of the prize pool (1st first)']}>
        {pay_all_rows.map((row, index) => (
          <Tr key={index} widths={WIDTHS.payAll}>
            <Cell strong>{`${row.players} players`}</Cell>
            <Cell strong accent>{`${ladderPercents(row)} %`}</Cell>
          </Tr>
        ))}
      </Table>
      <Note>A paid place can be less than the entry, and the more players, the smaller the lower places.</Note>
    </Section>
  );
}
