/*
 * Tests the account hook and the setup screen together against a fake service: how a remembered
 * account spreads, how a failure differs from a refusal, and how the name affects the steps.
 */
import { fireEvent, screen } from '@testing-library/react-native';

import { noAnswer } from '@/core/testing/fakeService';
import { renderScreen, renderScreenHook } from '@/kit/testing/renderScreen';

import { StaticAccountSetupScreen } from './StaticAccountSetupScreen';
import { rememberStaticAccount, useStaticAccount } from './useStaticAccount';

const READ = 'GET /v1/payments/static-account';
/**
 * It carries no currency, so the hook treats it as a naira account.
 */
const account = { account_number: '8100000001', bank_name: 'Alpha', account_name: 'Ada Obi' };

test('a new account reaches every open screen without a request, for naira alone and for this player alone', async () => {
  const app = await renderScreenHook(() => [useStaticAccount('ngn'), useStaticAccount('GHS')], {
    routes: { [READ]: { account: null, available: true } },
  });
  // The service offers an account in both cases, but GHS is not among the supported currencies.
  expect(app.result.current).toMatchObject([{ available: true }, { available: false }]);
  await app.after(() => rememberStaticAccount(account));
  expect(app.result.current).toMatchObject([{ account, available: false }, { account: null }]);
  // Still the one request from the first load: the new account came through the cache.
  expect(app.service.sent(READ)).toHaveLength(1);

  // With the read now failing, an account shown after the switch of player could only come from
  // the cache. Null therefore proves that the cache is kept per player.
  app.service.routes[READ] = () => Promise.reject(noAnswer());
  await app.signIn({ id: 'kofi' });
  expect(app.result.current[0]?.account).toBeNull();
});

test('a failed load offers Retry; only the service says "Coming soon"', async () => {
  const app = await renderScreen(<StaticAccountSetupScreen />, {
    routes: { [READ]: () => Promise.reject(noAnswer()) },
  });
  // A failed load says nothing about availability, so it must not read as a refusal.
  expect(screen.queryByText('Coming soon')).toBeNull();
  app.service.routes[READ] = { account: null, available: false };
  await app.after(() => fireEvent.press(screen.getByRole('button', { name: 'Retry' })));
  expect(screen.getByText('Coming soon')).toBeTruthy();
});

test('the name is not asked about when a fresh profile shows it locked, and an initial is no name', async () => {
  // This profile is not locked; only the answer of GET /v1/me says so. The first name is a single
  // letter, which does not count as a usable name.
  const user = { id: 'ada', first_name: 'A', last_name: 'Obi' };
  const app = await renderScreen(<StaticAccountSetupScreen />, {
    user,
    routes: { [READ]: { account: null, available: true }, 'GET /v1/me': { ...user, legal_name_locked: true } },
  });
  await app.after(() => fireEvent.press(screen.getByRole('button', { name: 'Get my account number' })));
  // The press led straight to the form, without the step that confirms the name.
  expect(screen.getByText(/^Your legal name is locked/)).toBeTruthy();
  fireEvent.changeText(screen.getByLabelText('BVN number'), '22212345678');
  fireEvent.press(screen.getByRole('checkbox'));
  // Eleven digits and the consent are both given, so the name alone holds the button back.
  expect(screen.getByRole('button', { name: 'Create my account number' })).toBeDisabled();
});
