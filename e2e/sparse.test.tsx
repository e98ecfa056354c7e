/*
 * Checks how the app reads service answers whose fields are absent, null, sent as text or of the
 * wrong shape. Each table row holds a title, a call into the app, the route that it asks, the
 * damaged answer and what must come out. One test body serves the answer, makes the call and
 * compares. Across the rows, numeric text becomes a number, null rows in lists of records are
 * dropped, and a part that can't be used without what it lacks becomes null or is left out.
 */
import { getGameNight } from '@/account/accountExtras';
import { walletApi } from '@/core/money/walletApi';
import { fakeService } from '@/core/testing/fakeService';
import { homeApi } from '@/home/homeApi';
import { loadHomeFeed } from '@/home/loadHomeFeed';
import { fetchScheduleWeek } from '@/home/schedule/scheduleApi';
import { fetchConversations } from '@/messaging/messagingApi';
import { fetchNotificationPrefs } from '@/notifications/notificationsApi';
import { fetchAllOpenGroups, fetchGroupSnapshot, fetchTournaments } from '@/tournaments/tournamentsApi';
import { fetchGifts } from '@/wallet/giftsApi';
import { getDepositOptions, startDeposit } from '@/wallet/paymentsApi';
import { fetchTransactionById, fetchTransactions } from '@/wallet/transactionsApi';

// Jest's Babel plugin lifts this call above the imports, so the modules imported here already get
// the replacement. For the same reason the factory can't use constants of this file, unless their
// names begin with "mock". The device counts as online throughout, and the function that
// subscribeNetwork returns, which would end a subscription, does nothing.
jest.mock('@/platform/network', () => ({ isOnline: () => true, subscribeNetwork: () => () => undefined }));

/**
 * A prize place that lacks its percent, which the tournament row expects back as 0. Its example
 * also lacks the number of players, which is expected as 0 too. The two entries beside it, one
 * with a text that is no number as its net_pool and one null, must vanish, so that exactly one
 * example is left.
 */
const place = { rank: 1, amount: 90_000 };
/**
 * The home row spreads this pot and adds a split. Its currency matters: that answer names no
 * corridor, and the 'GHS' expected for it stands nowhere else in the data. The week row, whose pot
 * has only a label, expects 'NGN' and no pot instead. The price is text on purpose and must come
 * out as the number 500, while the missing player count must become 0.
 */
const pot = {
  kind: 'pot',
  tournament_id: 'pot',
  game_id: 'sort',
  game_name: 'Water Sort',
  label: 'Big pot',
  currency: 'GHS',
  entry_price: '500',
};
/**
 * `body` is what the app sends and `started` the part of the reply to which the table adds an
 * instruction. The amount of 5 naira is 500 in minor units, given once as text and once as a
 * number; the text must be read as 500 and the absent customer fee as 0. Without `as const`, the
 * currency and rail would widen to plain strings and lose their literal types.
 */
const deposit = {
  body: { amount: 5, currency: 'NGN', rail: 'bank_transfer', redirect_url: '' },
  started: { tx_ref: 'd1', currency: 'NGN', amount_minor: '500', payer_amount_minor: 500 },
} as const;

/** What the service may leave out, send as text or send damaged, and what the app then reads. */
test.each<[string, () => Promise<{ readonly data: unknown }>, string, unknown, object]>([
  [
    'tournaments with prize figures as text, or without them',
    () => fetchTournaments('t'),
    'GET /v1/tournaments',
    {
      tournaments: [
        {
          _id: 'quick',
          name: 'Quick',
          currency: 'NGN',
          entry_price: '50000',
          prize_rules: {
            fee_percent: '12.5',
            winner_percent: null,
            ladder: [{ percents: ['60', null] }],
            pay_all_rows: [{ players: '2', percents: null }],
          },
          prize_examples: [{ net_pool: 90_000, places: [place] }, { net_pool: 'lots' }, null],
          schedule: { window: { closes_at: null }, today_game_ids: [null, 'sort'] },
          available_games: [{ id: 'sort', name: 'Water Sort' }, null],
          game_night: { featured_game_id: 'sort' },
        },
      ],
    },
    [
      {
        entry_price: 50_000,
        prize_rules: {
          fee_percent: 12.5,
          winner_percent: null,
          ladder: [{ from: 0, up_to: null, places: 0, percents: [60, 0] }],
          pay_all_rows: [{ players: 2, percents: [] }],
        },
        prize_examples: [{ players: 0, places: [{ rank: 1, percent: 0, amount: 90_000 }] }],
        schedule: { role: '', today_game_ids: ['sort'] },
        available_games: [{ id: 'sort' }],
        game_night: null,
      },
    ],
  ],
  [
    'a group whose tournament, game and members lack their names and ids',
    () => fetchGroupSnapshot('g', 't'),
    'GET /v1/groups/g',
    {
      group: { _id: 'g', status: 'STARTED', member_count: '2' },
      tournament: { entry_price: '50000', attempts_per_user: '3' },
      game: {},
      members: [{ best_score: '40' }, null],
      your_membership: { attempts_used: 1 },
      prize: { net_pool: '900', breakdown: [{ rank: 1 }], your_line: 'first' },
    },
    {
      group: { member_count: 2 },
      tournament: { entry_price: 50_000, attempts_per_user: 3 },
      members: [{ user_id: '', best_score: 40 }],
      your_membership: { attempts_used: 1 },
      prize: { net_pool: 900, breakdown: [], your_line: null },
    },
  ],
  [
    'open games without a tournament name',
    () => fetchAllOpenGroups('t'),
    'GET /v1/groups/open',
    { groups: [{ group_id: 'g', tournament_id: 'quick', currency: 'NGN' }] },
    { groups: [{ group_id: 'g', member_count: 0 }], leaderboards: [] },
  ],
  [
    "a home feed whose day doesn't name its corridor and has a damaged row",
    () => loadHomeFeed('t', null),
    'GET /v1/home',
    {
      games: null,
      my_active_groups: 7,
      today: {
        date: '2026-01-01',
        weekday_name: 'Thursday',
        pot: { ...pot, split: { winner_percent: '70' } },
        free: { kind: 'free' },
        games: [null, { game_id: 'sort', name: 'Water Sort', slug: 'water-sort', prices: [{ price: 'x' }] }],
      },
    },
    {
      games: [],
      my_active_groups: [],
      today: {
        corridor: 'GHS',
        pot: { entry_price: 500, players: 0, split: { winner_percent: 70 } },
        free: null,
        games: [{ game_id: 'sort', prices: [] }],
        closed: [],
      },
    },
  ],
  [
    'winners without an id',
    () => homeApi.fetchHomeLeaderboard('t'),
    'GET /v1/leaderboard',
    { leaderboard: [{ username: 'ada', wins_count: '2', total_winnings_by_currency: { NGN: '500' } }] },
    [{ user_id: '', wins_count: 2, total_winnings_by_currency: { NGN: 500 } }],
  ],
  [
    'a week without its corridor',
    () => fetchScheduleWeek('t'),
    'GET /v1/schedule/week',
    { days: [{ date: '2026-01-01', weekday_name: 'Thursday', pot: { label: 'Big pot' } }, null] },
    { corridor: 'NGN', days: [{ pot: null, games: [] }], reminded: [] },
  ],
  [
    'wallets with amounts as text',
    () => walletApi.fetchWallets('t'),
    'GET /v1/user/wallets',
    { wallets: [{ currency: 'NGN', balance: '5000', bonus_balance: '100' }, { currency: 'GHS' }] },
    { wallets: [{ currency: 'NGN', balance: 5000, bonus_balance: 100 }] },
  ],
  [
    'a history with amounts as text',
    () => fetchTransactions('t'),
    'GET /v1/user/transactions',
    { records: { a: { id: 'a', amount: '-500' } } },
    { records: [{ id: 'a', amount: -500 }] },
  ],
  [
    'a transaction with a damaged step and note',
    () => fetchTransactionById('a', 't'),
    'GET /v1/user/transactions/a',
    { transaction: { amount: 5 }, timeline: [null], support_note: 'Hi' },
    { transaction: { amount: 5 }, timeline: [], support_note: null },
  ],
  [
    'gifts without their settings and the other player',
    () => fetchGifts('t'),
    'GET /v1/gifts',
    { received: [null, { id: 'g', status: 'AVAILABLE', direction: 'received', amount: '500', currency: 'NGN' }] },
    { received: [{ id: 'g', amount: 500 }], sent: [] },
  ],
  [
    'deposit options without bounds and lists',
    () => getDepositOptions('NGN', 't'),
    'GET /v1/payments/deposit/options',
    { currency: 'NGN', rails: [{ rail: 'ussd', median_credit_seconds: '60' }] },
    {
      limits: { min_minor: 0, max_minor: 0 },
      rails: [{ customer_fee_bps: 0, median_credit_seconds: 60 }],
      ussd_banks: [],
      momo_networks: [],
    },
  ],
  [
    'a deposit into an account whose bank has no name',
    () => startDeposit(deposit.body, 't'),
    'POST /v1/payments/deposit/start',
    { ...deposit.started, instruction: { kind: 'account', account_number: '0123456789', bank_name: null } },
    { amount_minor: 500, customer_fee_minor: 0, instruction: { kind: 'account', bank_name: null } },
  ],
  [
    'preferences that are null or text',
    () => fetchNotificationPrefs('t'),
    'GET /v1/notifications/prefs',
    {
      prefs: {
        push_enabled: null,
        email_marketing_enabled: null,
        category_enabled: { social: false, engagement: null },
        quiet_hours_start_minute: '1320',
      },
    },
    {
      prefs: {
        push_enabled: false,
        email_marketing_enabled: true,
        category_enabled: { social: false },
        kind_disabled: {},
        quiet_hours_start_minute: 1320,
        quiet_hours_end_minute: 0,
        muted_sources: [],
      },
    },
  ],
  [
    'conversations with damaged members and preview',
    () => fetchConversations('t'),
    'GET /v1/conversations',
    { conversations: [{ id: 'c', participants: 7, last_message: 'Hi', my_unread_count: '2' }, null] },
    { conversations: [{ id: 'c', participants: null, last_message: null, my_unread_count: 2 }] },
  ],
  [
    'a Game Night without a currency, whose amounts would be shown in dollars',
    () => getGameNight('t'),
    'GET /v1/game-night',
    { night: { tournament_id: 'n', entry_price: 500 }, warmup: { tournament_id: 'w', mine: {}, prizes: [500] } },
    { warmup: { tournament_id: 'w', mine: null, prizes: null } },
  ],
])('%s', async (_, call, route, data, expected) => {
  // The brackets make the row's route, method and path together, the key of the object, so each
  // test answers just the one route that its row names. It has to be in place before `call` runs,
  // because that is when the app asks for it.
  fakeService({ [route]: () => data });
  // toMatchObject ignores extra fields of an object but compares the length of a list, also deep
  // inside. A row can therefore name only the fields it cares about, and still prove that a
  // damaged entry is gone: the wallets row sends two wallets and expects a list of one, so the
  // wallet without a balance must have been dropped. An expected null or empty list has to be
  // there as such; an absent field would fail.
  expect((await call()).data).toMatchObject(expected);
});
