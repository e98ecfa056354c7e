import { lobbyAction, prizeStat, refundLine } from './lobbyRules';
import { snapshotWith } from './testSnapshot';

const RUN = { number: 2, untilMs: Infinity } as const;
const HOSTING = { status: 'FILLING', host_user_id: 'ada' } as const;

test.each([
  [
    'Invite 2 more to start',
    { group: { ...HOSTING, member_count: 1 }, tournament: { minimum_floor_to_start: 3 } },
    null,
  ],
  [
    'Invite 1 more to start',
    { group: { ...HOSTING, member_count: 1 }, tournament: { minimum_floor_to_start: 1 } },
    null,
  ],
  [
    'Start now (3 players)',
    { group: { ...HOSTING, member_count: 3 }, tournament: { minimum_floor_to_start: 3 } },
    null,
  ],
  ['Invite friends', { group: { ...HOSTING, host_user_id: 'tunde' } }, null],
  ['Invite friends', { group: { status: 'FILLING' }, your_membership: null }, null],
  ['Play now (1 attempt)', { your_membership: { attempts_used: 1 } }, null],
  ['Resume your attempt', { your_membership: { attempts_used: 2 } }, RUN],
  ['saving', {}, 'saving'],
  ['noAttempts', { your_membership: { attempts_used: 2 } }, null],
  ['Play now', { tournament: null, your_membership: { attempts_used: 2 } }, null],
  ['noGame', { game: null }, null],
  ['noGame', { game: null }, RUN],
  ['Not counted', { group: { status: 'SETTLED' }, your_membership: { fair_play_label: 'Not counted' } }, null],
  [undefined, { your_membership: null }, null],
  [undefined, { group: { status: 'ENDED' } }, 'saving'],
] as const)('the lobby offers %s for %j', (expected, changes, prompt) => {
  const action = lobbyAction(snapshotWith(changes), prompt);
  expect(action && 'label' in action ? action.label : action?.kind).toBe(expected);
});

const TOO_FEW = { status: 'SETTLED', settle_outcome: 'not_enough_players' } as const;
const FREE = { tournament: { entry_price: 0, win_price: 10_000 }, prize: { is_free: true } } as const;

test.each([
  ['Top prize ₦792', {}],
  ['Top prize ₦100', FREE],
  ['Prize None', { ...FREE, group: TOO_FEW }],
  ['Top prize ₦792', { group: TOO_FEW }],
  ['Entries Refunded', { group: { status: 'CANCELLED' } }],
  ['Top prize —', { tournament: null, group: TOO_FEW }],
  ['Top prize —', { tournament: null }],
] as const)('the prize card reads %s for %j', (expected, changes) => {
  const { label, value } = prizeStat(snapshotWith(changes));
  expect(`${label} ${value}`).toBe(expected);
});

test.each([
  ['If nobody', { group: { status: 'FILLING' } }],
  ['If fewer ', { group: { member_count: 1 }, tournament: { mode: 'leaderboard' } }],
  [undefined, { tournament: { mode: 'LEADERBOARD' } }],
  [undefined, { ...FREE, group: { status: 'FILLING' } }],
  [undefined, {}],
] as const)('the refund promise begins with %s for %j', (expected, changes) => {
  expect(refundLine(snapshotWith(changes))?.slice(0, 9)).toBe(expected);
});
