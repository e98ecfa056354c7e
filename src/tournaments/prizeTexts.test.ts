import { feeForRow, feeLadderLine, formatPercent } from './feeTexts';
import { lobbySplitLines } from './lobbySplitLines';
import { prizeSplitLines } from './prizeSplitLines';
import { boardSplitLine, compactSplitLine, warmupPrizeLines, warmupPrizeOf } from './prizeTexts';
import type { PrizeExample, PrizeRules } from './prizeTypes';

const LADDER = [
  { from: 2, up_to: 2, places: 2, percents: [90, 10] },
  { from: 3, up_to: 4, places: 2, percents: [70, 30] },
  { from: 5, up_to: null, places: 4, percents: [70, 15, 10, 5] },
];

/** Each player adds ₦100 to the pool. */
function example(players: number, percents: number[], is_full = false): PrizeExample {
  const places = percents.map((percent, index) => ({ rank: index + 1, percent, amount: players * percent * 100 }));
  return { players, is_full, net_pool: players * 10_000, places };
}

function split(rules: PrizeRules, examples: PrizeExample[], entry = 12_500) {
  const lines = prizeSplitLines({ rules, examples, entry, currency: 'NGN' });
  return lines && { ...lines, rows: lines.rows.map(({ label, amounts }) => `${label} → ${amounts}`) };
}

test.each([
  [12.25, '12.3%'],
  [9.96, '10%'],
  [0.04, '0%'],
  [undefined, '0%'],
])('%s reads %s', (value, text) => {
  expect(formatPercent(value)).toBe(text);
});

test('a row that names its tier has that fee or none; any other goes by its price', () => {
  const tiers = [
    { tier: 'BRONZE', fee_percent: 15, entry_from: 10_000, entry_to: 50_000, entries: [70_000] },
    { tier: 'SILVER', fee_percent: 12.5, entry_from: 80_000, entry_to: 80_000 },
  ];
  const rows = [
    { tier: 'SILVER' },
    { tier: 'GOLD', entry_price: 80_000 },
    { entry_price: 50_000 },
    { entry_price: 70_000 },
  ];
  expect(rows.map((row) => feeForRow(tiers, row))).toEqual([12.5, null, 15, 15]);
  expect(feeLadderLine(tiers, 'NGN')).toBe('Fees: 15% on ₦100–₦500 · 12.5% on ₦800');
});

describe("a tournament's worked examples", () => {
  test('examples without places tell nothing', () => {
    expect(split({}, [example(2, [])])).toBeNull();
  });

  test('a ladder', () => {
    const rules = { schedule: 'ladder_v2', ladder: LADDER, fee_percent: 20, per_entry_net: 10_000, winner_percent: 70 };
    const examples = [example(8, [70, 30], true), example(5, [70, 15, 10, 5]), example(2, [100])];
    expect(split({ ...rules, tier: 'gold' }, examples)).toEqual({
      entryLine: 'Entry ₦125 · 20% service fee · each player adds ₦100 to the prize',
      rows: [
        '2 players · winner takes all: winner 100% → ₦200',
        '5 players · top 4 paid: winner 70% · runner-up 15% · 3rd 10% … → ₦350 · ₦75 · ₦50 · ₦25',
        'If all 8 seats fill: a ₦800 prize → Winner ₦560',
      ],
      note: expect.stringContaining('scored: 2 players 90 / 10 · 3–4 players top 2 · 5+ top 4. More players'),
      refundLine: 'If nobody else joins, your entry comes back in full, automatically.',
      feeWhyLine: 'Bigger entries pay a lower fee.',
    });
  });

  test('a free game has no fee and no refund', () => {
    expect(split({ winner_takes_all: true, tier: 'FREE' }, [example(5, [100])], 0)).toEqual({
      entryLine: 'Free entry · the prize is ₦500, paid by Brevanto',
      rows: ['The best score takes it all → ₦500'],
      note: 'Paid when at least 2 people play.',
      refundLine: null,
      feeWhyLine: null,
    });
  });

  test.each<[string, PrizeRules, PrizeExample[], string[]]>([
    [
      'winner takes all',
      { winner_takes_all: true },
      [example(9, [100], true), example(4, [100]), example(2, [100])],
      ['2 players: the winner takes it all → ₦200', 'If all 9 seats fill: the winner takes it all → ₦900'],
    ],
    [
      'everyone is paid',
      { schedule: 'ladder_v2', pay_all_rows: [{ players: 2, percents: [80, 20] }] },
      [example(2, [80, 20])],
      ['2 players · all paid: winner 80% · runner-up 20% → ₦160 · ₦40'],
    ],
    [
      'a winner percent with large examples',
      {},
      [example(6, [100]), example(5, [100])],
      ['5 players: winner 100% → ₦500', '6 or more players: winner 100% → With 6: ₦600'],
    ],
    [
      'a winner percent with small examples',
      { winner_percent: 70 },
      [example(3, [70, 30])],
      ['3 or more: winner 70%, the rest share 30% (higher places get more) → With 3: ₦210 · ₦90'],
    ],
  ])('the rows when %s', (_, rules, examples, rows) => {
    expect(split(rules, examples)?.rows).toEqual(rows);
  });

  test('in one line', () => {
    const examples = [example(6, [100], true), example(3, [70, 30]), example(2, [100]), example(1, [100])];
    expect(compactSplitLine(examples, 'NGN')).toBe('2 players ₦200  |  3 ₦210 · ₦90  |  6+ ₦600');
  });
});

test.each<[PrizeRules, number, string]>([
  [{ schedule: 'ladder_v2' }, 2, '2 players 90% / 10% · 3 or more: 1st 70%, the next places share 30%'],
  [
    { paid_places: 3, winner_percent: 70, two_player_share: 80 },
    2,
    '80 : 20 with 2 players · from 3: top 3 paid · 1st gets 70%',
  ],
  [{ paid_places: 3, winner_percent: 70, two_player_share: 80 }, 3, 'Top 3 paid · 1st gets 70%'],
  [{ winner_percent: 60, two_player_share: 100 }, 2, '1st gets 60% · everyone who scores is paid'],
])("a board's split under %j with %d players", (rules, players, line) => {
  expect(boardSplitLine(rules, players)).toBe(line);
});

test("a group's split shows the fee as the difference of its pools", () => {
  const rules = { gross_pool: 50_000, fee_percent: 15, entries_in: 4, schedule: 'ladder_v2' };
  const group = { breakdown: example(4, [90, 10]).places, netPool: 42_600, currency: 'NGN' };
  expect(lobbySplitLines({ ...group, rules, yourLine: { kind: 'standing', rank: 12, amount: 0 } })).toMatchObject({
    title: 'Prize split · 4 players',
    ratio: '90 : 10',
    yourLine: "You're 12th now: outside the paid places",
    footer:
      '₦500 in entries − 15% fee = ₦426 prize. Changes as players join; final when the game ends. Places paid follow the players who scored.',
    workingRows: [{ value: '₦500' }, { label: 'Platform fee 15%', value: '−₦74' }, { value: '₦426', strong: true }],
    placesLine: 'Top 2 are paid',
  });
  expect(lobbySplitLines({ ...group, rules: {}, ended: true })).toMatchObject({
    footer: '₦426 prize. Final once the results are settled.',
    workingRows: [{ label: 'Prize pool' }],
    placesLine: 'Everyone who scores is paid',
  });
});

test('a warm-up prize counts only when it pays somebody', () => {
  const prize = { total_minor: 50_000, currency: 'NGN', places_minor: [31_250, 18_750], split_percent: [62.5, 37.5] };
  expect(warmupPrizeOf({ warmup_prize: { ...prize, places_minor: [] } })).toBeNull();
  expect(warmupPrizeLines(prize)).toMatchObject({
    split: 'Top 2: 62.5% / 37.5%',
    rows: [{ label: '1st', amounts: '62.5% · ₦312.50' }, { label: '2nd' }],
  });
});
