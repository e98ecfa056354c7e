/*
 * Tests the field rules directly and the form and save hooks together against a fake service. The
 * hook tests start from open, which enters a bank and a number, and then drive the hooks through
 * their returned callbacks. Replies are often queued in arrays, so the order of the calls in a
 * test decides which reply each one gets.
 */
import { setUser } from '@/core/auth/authSlice';
import { deferred } from '@/core/testing/deferred';
import { type FakeRoutes, noAnswer, refusal } from '@/core/testing/fakeService';
import { renderScreenHook } from '@/kit/testing/renderScreen';
import type { PayoutCorridor } from '@/wallet/payoutTypes';

import { cleanTyped, fieldErrorsOf, keyboardFor } from './corridorFields';
import { useAccountForm } from './useAccountForm';
import { useSaveAccount } from './useSaveAccount';

const LOOKUP = 'POST /v1/payouts/resolve-account';
const CREATE = 'POST /v1/payouts/accounts';
/**
 * The fields cover separate cases: a strict number pattern, a holder filled by the lookup, an
 * email pattern that is no valid regular expression, and a branch that depends on the bank. There
 * is no field for bank_code; the tests set its value directly.
 */
const CORRIDOR: PayoutCorridor = {
  id: 'NG:BANK',
  label: 'Bank',
  country_code: 'NG',
  currency: 'NGN',
  supports_resolve_account: true,
  fields: [
    { key: 'account_number', label: 'Number', type: 'text', required: true, pattern: '^\\d{10}$' },
    { key: 'holder', label: 'Holder', type: 'text', required: true, autofill: 'resolve_account' },
    { key: 'email', label: 'Email', type: 'text', pattern: '([', prefill_from_user: 'email' },
    { key: 'branch', label: 'Branch', type: 'text', required: true, depends_on: { field: 'bank_code', equals: 'OLD' } },
  ],
};

/** The same number at another bank. */
const ELSEWHERE = { id: 'old', currency: 'NGN', bank_name: 'Alpha', bank_account_number: '0123456789' };

/**
 * Joins the two hooks as AccountDetailsStep does, with one account already saved.
 */
function useFormAndSave() {
  const form = useAccountForm(CORRIDOR, [ELSEWHERE]);
  return { form, ...useSaveAccount(form) };
}

async function open(routes: FakeRoutes) {
  const app = await renderScreenHook(useFormAndSave, { routes });
  // Lets time pass after each entry, so that the lookup for it can go out before the test
  // continues.
  async function type(key: string, text: string) {
    await app.after(() => app.result.current.form.setValue(key, text));
    await app.pass(400);
  }
  await type('bank_code', '901');
  await type('account_number', '0123456789');
  return { ...app, type };
}

// The paste holds 12 digits. A bound of {10} or {8,11} cuts it to 10 or 11, and {6,} has no upper
// bound and keeps all 12. [0-9] is not recognised as a digit pattern, so there the key decides:
// account_number still gets digits, while iban keeps the text untouched.
test.each([
  ['iban', '^\\d{10}$', 'number-pad', '0123456789'],
  ['phone', '\\d{8,11}', 'number-pad', '01234567890'],
  ['iban', '^\\d{6,}$', 'number-pad', '012345678901'],
  ['account_number', '^[0-9]{10}$', 'number-pad', '012345678901'],
  ['iban', '^[0-9]{10}$', 'default', '0123 456-789 01'],
  ['home_Phone', null, 'phone-pad', '0123 456-789 01'],
])('the field %s with the pattern %s gets the %s and keeps %s of a paste', (key, pattern, keyboardType, kept) => {
  const keyboard = keyboardFor({ key, pattern, type: 'text' });
  expect([keyboard.keyboardType, cleanTyped('0123 456-789 01', keyboard)]).toEqual([keyboardType, kept]);
});

test('hidden fields and broken patterns are not checked', () => {
  // The branch is required but hidden, because "old" differs from "OLD" in case. The email's
  // pattern cannot be compiled, so its value passes.
  expect(fieldErrorsOf(CORRIDOR, { account_number: '12', email: 'x', bank_code: 'old' })).toEqual({
    account_number: 'Number format is invalid',
    holder: 'Holder is required',
  });
});

test('a holder name belongs to its own bank and number, and a new user record leaves what was typed', async () => {
  // Lookups are answered in turn: a name for bank 901, a held-back reply for 902, and a refusal
  // for 903 once the array is empty. The reply for 902 arrives last, when the form has moved on,
  // so its name must be dropped.
  const slow = deferred<object>();
  const answers = [{ account: { account_name: 'ADA OBI' } }, slow.promise];
  const app = await open({ [LOOKUP]: () => answers.shift() ?? Promise.reject(refusal('No such account.')) });
  // Nobody typed a nickname, so it is built from the holder and the last four digits of
  // 0123456789.
  expect(app.result.current.form.request.nickname).toBe('ADA OBI (****6789)');

  await app.type('bank_code', '902');
  await app.type('bank_code', '903');
  await app.after(() => slow.resolve({ account: { account_name: 'SOMEBODY ELSE' } }));
  await app.after(() => app.store.dispatch(setUser({ id: 'ada', email: 'new@example.com' })));
  expect(app.result.current.form.lookup.resolveError).toBe('No such account.');
  // The email follows the new user record because nobody typed one, while the typed bank and
  // number stay. No holder name remains after the refusal.
  expect(app.result.current.form.values).toEqual({
    bank_code: '903',
    account_number: '0123456789',
    email: 'new@example.com',
  });
});

test('a review uses the token of the refused save, until any other failure spends it', async () => {
  // The first create is refused over the name, which opens the review; the second fails for
  // another reason.
  const replies = [refusal('No.', { name_mismatch: true, bank_account_name: 'OBI LTD' }), refusal('Expired.', {}, 403)];
  const app = await open({
    [LOOKUP]: { account: { account_name: 'OBI LTD' } },
    [CREATE]: () => Promise.reject(replies.shift()),
  });
  const now = () => app.result.current;
  await app.after(() => now().save());
  await app.after(() => now().stepUp.onVerified('first'));
  await app.after(() => now().review.setReason(' too short '));
  await app.after(() => now().review.ask());
  expect(now().review.reasonError).toMatch(/at least 10/);

  await app.after(() => now().review.setReason('my business account'));
  await app.after(() => now().review.ask());
  // Index 1 is the second request overall, so the short reason before it sent nothing. It carries
  // the token from the first save, without a new PIN prompt.
  expect(app.service.sent(CREATE)[1]?.body).toMatchObject({ stepup_token: 'first', request_review: true });
  // The 403 has used up the token, so this ask opens the PIN prompt and the count of requests
  // stays at 2.
  await app.after(() => now().review.ask());
  expect([now().error, now().stepUp.visible, app.service.sent(CREATE).length]).toEqual(['Expired.', true, 2]);

  expect(now().review.mismatch).toMatchObject({ holderName: 'OBI LTD' });
  // The mismatch outlives the other failure, but goes once the profile carries the name that the
  // bank gave.
  await app.after(() => app.store.dispatch(setUser({ id: 'ada', first_name: 'Obi', last_name: 'Ltd' })));
  expect(now().review.mismatch).toBeNull();
});

test('after a lost answer, an account that was there before is not the new one', async () => {
  // The route returns this same array on each call, so the later push changes what the next save
  // finds. ELSEWHERE has the same number and currency as the new account, so matching on those
  // alone would wrongly report success.
  const accounts = [ELSEWHERE];
  const app = await open({
    [LOOKUP]: { account: { account_name: 'ADA OBI' } },
    [CREATE]: () => Promise.reject(noAnswer()),
    'GET /v1/payouts/accounts': () => ({ accounts }),
  });
  const save = () => app.after(() => app.result.current.stepUp.onVerified('token'));
  await save();
  expect(app.result.current.error).toMatch(/^We couldn't confirm/);
  // The create still gets no answer, but an account with an id that was not there before now
  // proves that it was added, so the error clears and the accounts page opens.
  accounts.push({ ...ELSEWHERE, id: 'new', bank_name: 'Beta' });
  await save();
  expect([app.result.current.error, app.location()]).toEqual([null, '/user/wallet/payout-accounts']);
});
