import { fireEvent, screen } from '@testing-library/react-native';
import type { ReactElement } from 'react';

import { setUser } from '@/core/auth/authSlice';
import { setWallets } from '@/core/money/walletSlice';
import { deferred } from '@/core/testing/deferred';
import { type FakeRoutes, loseAnswer, noAnswer } from '@/core/testing/fakeService';
import { Alert } from '@/kit/messages/Alert';
import { renderScreen, renderScreenHook } from '@/kit/testing/renderScreen';

import { AddPayoutAccountScreen } from './add-account/AddPayoutAccountScreen';
import { AddWalletBottomSheet } from './AddWalletBottomSheet';
import { usePayoutAccounts } from './payout-accounts/usePayoutAccounts';

const NAIRA = { currency: 'NGN', wallet_type: 'LOCAL', balance: 0 } as const;
const BANK = { id: 'a', currency: 'NGN', bank_name: 'Iroko', bank_account_number: '0123456789', preferred: true };
const CORRIDOR = {
  id: 'NG:BANK',
  label: 'Nigerian bank',
  country_code: 'NG',
  currency: 'NGN',
  fields: [{ key: 'account_number', label: 'Account number', type: 'text', required: true }],
};
const WALLETS = 'GET /v1/user/wallets';
const ACCOUNTS = 'GET /v1/payouts/accounts';

const user = { id: 'ada', first_name: 'Ada', last_name: 'Obi', legal_name_confirmed: true, pin_set: 'Yes' } as const;

async function open(ui: ReactElement, routes: FakeRoutes) {
  const app = await renderScreen(ui, {
    user,
    actions: [setWallets([NAIRA])],
    params: { currency: 'NGN' },
    routes: {
      'GET /v1/payouts/corridors': { corridors: [CORRIDOR] },
      'POST /v1/me/stepup': { stepup_token: 'x' },
      ...routes,
    },
  });
  // The sheet on top comes last.
  const press = async (...names: (string | RegExp)[]) => {
    for (const name of names)
      await app.after(() =>
        screen
          .getAllByRole('button', { name })
          .slice(-1)
          .forEach((button) => fireEvent.press(button)),
      );
  };
  return { ...app, press };
}

test('a wallet whose answer was lost is there, and the sheet closes as after any other', async () => {
  const onAdded = jest.fn();
  const app = await open(
    <AddWalletBottomSheet visible onClose={() => {}} prefillCurrency="GHS" onAdded={onAdded} />,
    {},
  );
  loseAnswer(app.service.routes, 'POST /v1/user/wallets/add', {
    [WALLETS]: { wallets: [NAIRA, { ...NAIRA, currency: 'GHS' }] },
  });
  await app.press('Add GHS wallet');
  expect(onAdded).toHaveBeenCalledWith('GHS');
  expect(screen.queryByRole('alert')).toBeNull();
});

test('a payout account that became the default shows so', async () => {
  const other = { ...BANK, id: 'b', preferred: false };
  const app = await renderScreenHook(usePayoutAccounts, { routes: { [ACCOUNTS]: { accounts: [BANK, other] } } });
  const alert = jest.spyOn(Alert, 'alert');
  loseAnswer(app.service.routes, 'POST /v1/payouts/accounts/b/set-preferred', {
    [ACCOUNTS]: { accounts: [{ ...other, preferred: true }] },
  });
  await app.after(() => app.result.current.makeDefault(other));
  expect(alert).not.toHaveBeenCalled();
  expect(app.result.current.load.data?.accounts).toMatchObject([{ id: 'b', preferred: true }]);
});

test('a saved payout account leaves its form once the player is back on it, and an edited name keeps the form', async () => {
  const app = await open(<AddPayoutAccountScreen />, { [ACCOUNTS]: { accounts: [] } });
  fireEvent.changeText(screen.getByLabelText('Account number'), BANK.bank_account_number);
  await app.after(() => app.store.dispatch(setUser({ ...user, last_name: 'Bello', legal_name_confirmed: false })));
  expect(screen.getByLabelText('Account number').props.value).toBe(BANK.bank_account_number);

  const answer = deferred<object>();
  app.service.routes['POST /v1/payouts/accounts'] = () => answer.promise;
  await app.press('Save account');
  fireEvent.changeText(screen.getByLabelText('Transaction PIN'), '2580');
  await app.press('Confirm');
  await app.blur();
  app.service.routes[ACCOUNTS] = { accounts: [BANK] };
  await app.after(() => answer.reject(noAnswer()));
  expect(app.location()).toBe('/elsewhere');
  await app.focus();
  expect(app.location()).toBe('/user/wallet/payout-accounts');
});
