import { fireEvent, screen } from '@testing-library/react-native';

import { noteSample } from '@/core/api/latency';
import { renderScreen } from '@/kit/testing/renderScreen';
import { isOnline, subscribeNetwork } from '@/platform/network';

import { OfflineBanner } from './OfflineBanner';

jest.mock('@/platform/network', () => ({
  isOnline: jest.fn(() => true),
  subscribeNetwork: jest.fn(() => () => undefined),
}));

test('a dismissed banner returns with the next kind of problem, and an outage ends a slow spell', async () => {
  const { after } = await renderScreen(<OfflineBanner />);
  const report = (online: boolean) =>
    after(() => {
      jest.mocked(isOnline).mockReturnValue(online);
      jest.mocked(subscribeNetwork).mock.lastCall?.[0]();
    });

  await after(() => [4000, 4000, 4000].forEach(noteSample));
  expect(screen.getByText('Slow connection')).toBeTruthy();
  fireEvent.press(screen.getByRole('button', { name: 'Dismiss' }));
  expect(screen.queryByText('Slow connection')).toBeNull();
  await report(false);
  expect(screen.getByText('No internet connection')).toBeTruthy();
  await report(true);
  expect(screen.queryByText(/connection/)).toBeNull();
});
