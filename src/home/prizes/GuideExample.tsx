/*
 * Shows what a chosen entry would pay and whether the last paid place covers it. The chosen
 * example and row arrive as props, and presses go back up through `onPick`, so these components
 * keep no state. The amounts are taken from the guide and merely formatted here; nothing is
 * recalculated.
 */
import { formatMoneyMinor } from '@/core/money/formatMoney';
import { ordinal } from '@/core/text/ordinal';
import { PriceChip } from '@/home/PriceChip';
import { AppText } from '@/kit/controls/AppText';
import { ChipRow } from '@/kit/controls/ChipRow';
import { Row } from '@/kit/controls/Row';
import { formatPercent } from '@/tournaments/feeTexts';

import { Cell, Note, Section, Table, Tr } from './GuidePieces';
import { type ExampleChoice, exampleKey, multipleText, paidPlayersNote } from './guideTexts';
import type { PrizeGuide, PrizeGuideExample, PrizeGuideRow } from './prizeGuideTypes';

/**
 * `example` must be the very object held in `guide.examples`, because the selected price chip is
 * found by identity. `row` must be one of that example's rows, or the fee percentage and the
 * amounts would not belong together.
 */
type Props = {
  readonly guide: PrizeGuide;
  readonly example: PrizeGuideExample;
  readonly row: PrizeGuideRow;
  /**
   * Receives just the part that was pressed, the entry key or the number of players.
   */
  readonly onPick: (pick: Partial<ExampleChoice>) => void;
};

/**
 * `share` is left out for the entries paid in; the line still renders an empty cell there, which
 * keeps the amount in the third column.
 */
type LineProps = {
  readonly name: string;
  readonly share?: string;
  readonly amount: string;
  readonly strong?: boolean;
  readonly accent?: boolean;
};

/**
 * Column weights for the two tables; `Line` reads `example` directly, so it fits no other table.
 */
const WIDTHS = { example: [1.6, 1, 1.2], payback: [1, 1.4, 1.1] } as const;
/** With two players the winner takes all, so there is no last paid place to speak of. */
const PAYBACK_FROM_PLAYERS = 3;

export function TryAnExample({ guide, example, row, onPick }: Props) {
  const money = (amount: number) => formatMoneyMinor(amount, guide.currency);
  // The chips come from the guide's own numbers, and the marked one is `row.players`, not the
  // number last pressed. If 50 was picked and the new entry has rows for 3 players alone, the chip
  // for 3 is marked, in step with the figures below. The picked 50 stays in the parent's state and
  // applies again once an entry has that row.
  const fields = guide.fields.map((key) => ({ key, label: String(key), accessibilityLabel: `${key} players` }));
  return (
    <Section
      title="Try an example"
      intro="Pick an entry and a number of players who scored. Every figure is what the game would pay."
    >
      <AppText variant="overline" muted>
        Entry
      </AppText>
      <Row wrap align="stretch">
        {guide.examples.map((one) => (
          <PriceChip
            key={exampleKey(one)}
            price={money(one.entry)}
            label={`Entry ${money(one.entry)}, ${formatPercent(one.fee_percent)} fee`}
            fee={one.fee_percent}
            selected={one === example}
            onPress={() => onPick({ key: exampleKey(one) })}
          />
        ))}
      </Row>
      <AppText variant="overline" muted>
        Players who scored
      </AppText>
      <ChipRow
        label="Players who scored"
        options={fields}
        value={row.players}
        onChange={(players) => onPick({ players })}
      />
      <Table widths={WIDTHS.example} head={['', 'Share', 'Amount']} amounts>
        <Line name="Entries paid in" amount={money(row.gross_pool)} />
        <Line name="Platform fee" share={formatPercent(example.fee_percent)} amount={`−${money(row.fee_total)}`} />
        <Line name="Prize pool" share="100%" amount={money(row.net_pool)} strong />
        {row.places.map(({ rank, percent, amount }) => (
          <Line
            key={rank}
            name={`${ordinal(rank)} place`}
            share={formatPercent(percent)}
            amount={money(amount)}
            strong
            accent
          />
        ))}
      </Table>
      <Note>{paidPlayersNote(row)}</Note>
    </Section>
  );
}

export function PaybackSection({ example, currency }: Pick<Props, 'example'> & { readonly currency: string }) {
  return (
    <Section
      title="Does a paid place pay you back?"
      intro={`Not always. The last paid place is shown against the ${formatMoneyMinor(example.entry, currency)} entry. Under 1× means that place is paid, but less than the entry.`}
    >
      <Table widths={WIDTHS.payback} head={['Players', 'Last paid place gets', 'Compared with entry']}>
        {example.rows.map(({ players, places, last_place_multiple }) => {
          // Relies on `places` running from first place to last. With no places this is undefined
          // and the line is skipped.
          const last = places.at(-1);
          // A multiple of exactly 1 returns the whole entry and so gets the good tone. Multiples
          // of 1.5 and 1 are good, while 0.8 is a warning; `multipleText` uses the same threshold
          // for its "(less)".
          return last && players >= PAYBACK_FROM_PLAYERS ? (
            <Tr key={players} widths={WIDTHS.payback}>
              <Cell strong>{players}</Cell>
              <Cell>{`${ordinal(last.rank)}: ${formatMoneyMinor(last.amount, currency)}`}</Cell>
              <Cell strong tone={last_place_multiple >= 1 ? 'good' : 'warn'}>
                {multipleText(last_place_multiple)}
              </Cell>
            </Tr>
          ) : null;
        })}
      </Table>
    </Section>
  );
}

/**
 * `strong` sets the weight of the name and amount, `accent` that of the share. The prize pool line
 * is strong without accent, so its "100%" stays in regular weight.
 */
function Line({ name, share, amount, strong, accent }: LineProps) {
  return (
    <Tr widths={WIDTHS.example}>
      <Cell strong={strong}>{name}</Cell>
      <Cell strong={accent} accent={accent}>
        {share}
      </Cell>
      <Cell strong={strong} accent={accent} right>
        {amount}
      </Cell>
    </Tr>
  );
}
