import { fireEvent, screen } from '@testing-library/react-native';

import { renderScreen } from '@/kit/testing/renderScreen';
import { shareText } from '@/platform/share';

import { WinnersCard } from './WinnersCard';

jest.mock('@/platform/share');

const WINNERS = [
  { _id: '1', user_id: 'a3f9c1', rank: 1, amount: 1250, currency: 'GHS', prize_amount: 100, prize_currency: 'USD' },
  { _id: '2', user_id: 'ada', username: 'ada', rank: 2, amount: 45_000, currency: 'NGN', prize_currency: 'NGN' },
];
const routes = { 'GET /v1/app/monetization': { rake: {} } };

test('a converted prize shows both figures, and only a winner can share', async () => {
  await renderScreen(<WinnersCard winners={WINNERS} currency="USD" yourUserId="kofi" />, { routes });
  for (const text of ['Player #F9C1', '$1', 'GH₵12.50', '₦450']) expect(screen.getByText(text)).toBeOnTheScreen();
  expect(screen.queryByText('Share your win')).toBeNull();
});

test('a winner shares what they were paid, in the currency they were paid in', async () => {
  await renderScreen(<WinnersCard winners={WINNERS} currency="USD" yourUserId="ada" gameName="2048" />, { routes });
  fireEvent.press(screen.getByRole('button', { name: 'Share your win' }));
  expect(jest.mocked(shareText).mock.lastCall?.[0].message).toContain('I came 2nd and won ₦450 playing 2048');
});
