import { fireEvent, screen } from '@testing-library/react-native';

import { noteSample } from '@/core/api/latency';
import { renderScreen } from '@/kit/testing/renderScreen';
import { subscribeNetwork } from '@/platform/network';

import { OfflineBanner } from './OfflineBanner';

jest.mock('@/platform/network', () => ({ subscribeNetwork: jest.fn() }));

test('a dismissed banner returns with the next kind of problem, and an outage ends a slow spell', async () => {
  const { after } = await renderScreen(<OfflineBanner />);
  const report = (isConnected: boolean | null, isInternetReachable: boolean | null) =>
    after(() => jest.mocked(subscribeNetwork).mock.lastCall?.[0]({ isConnected, isInternetReachable, type: 'wifi' }));

  await after(() => [4000, 4000, 4000].forEach(noteSample));
  expect(screen.getByText('Slow connection')).toBeTruthy();
  fireEvent.press(screen.getByRole('button', { name: 'Dismiss' }));
  expect(screen.queryByText('Slow connection')).toBeNull();
  await report(true, false);
  expect(screen.getByText("We can't reach the network.")).toBeTruthy();
  await report(null, null);
  expect(screen.queryByText(/connection/)).toBeNull();
});
