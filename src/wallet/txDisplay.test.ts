/*
 * Pins down the labels, directions and badges of transactions, mainly for odd letter case and for
 * missing or unknown values.
 */
import { txConfigFor, txDirectionFor, txLabel, txStateFor, txStatusLabelFor } from './txDisplay';

test('a type is matched in any letter case, and an unknown one is spelled out', () => {
  expect(txLabel('tournament_Win')).toBe('Tournament win');
  expect(txConfigFor('WALLET_FEE')).toEqual({ icon: 'ellipse', colorKey: 'neutralGray', label: 'Wallet Fee' });
  expect(txLabel(undefined)).toBe('Transaction');
});

// For a known type the sign is ignored, so a deposit of -1 is still a credit. Otherwise zero
// counts as a credit and a missing amount as a debit.
test.each([
  ['deposit', -1, 'credit'],
  ['GIFT_RETURNED', -1, 'credit'],
  ['GIFT_SENT', 1, 'debit'],
  ['ADJUSTMENT', -1, 'debit'],
  ['ADJUSTMENT', 0, 'credit'],
  ['WALLET_FEE', undefined, 'debit'],
])('%s of %s is a %s', (type, amount, direction) => {
  expect(txDirectionFor(type, amount)).toBe(direction);
});

// An empty stage falls back to the state, while a worded one replaces "Pending". A missing status
// counts as settled, which earns a tournament win no badge.
test.each([
  ['WITHDRAWAL', 'COMPLETED', '', 'Completed'],
  ['WITHDRAWAL', 'REFUNDED', '', 'Refunded'],
  ['WITHDRAWAL', 'canceled', '', 'Failed'],
  ['WITHDRAWAL', 'INSUFFICIENT_FLOAT', 'Waiting to send', 'Waiting to send'],
  ['TOURNAMENT_ENTRY', 'PENDING', null, 'Pending'],
  ['TOURNAMENT_WIN', undefined, undefined, undefined],
])('the badge of a %s that is %s, at stage "%s", reads %s', (type, status, stage, text) => {
  expect(txStatusLabelFor(type, txStateFor(status), stage)?.text).toBe(text);
});
