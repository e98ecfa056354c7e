import { router } from 'expo-router';
import { act, renderRouter } from 'expo-router/testing-library';
import { useEffect, useState } from 'react';

import { AppStack } from './AppStack';

const page = () => null;
let setMaintenance: (isActive: boolean) => void;

function App() {
  const [isMaintained, setMaintained] = useState(false);
  useEffect(() => {
    setMaintenance = setMaintained;
  }, []);
  return isMaintained ? null : <AppStack />;
}

test('a link that is followed while a notice stands in place of all screens opens in the same frame after it', () => {
  const app = renderRouter(
    {
      _layout: () => <AppStack />,
      '(app)/_layout': App,
      '(app)/(protected)/_layout': () => <AppStack />,
      '(app)/(protected)/user/home': page,
      '(app)/(protected)/user/wallet': page,
    },
    { initialUrl: '/user/home' },
  );
  act(() => setMaintenance(true));
  act(() => router.push('/user/wallet'));
  act(() => setMaintenance(false));
  expect(app.getPathname()).toBe('/user/wallet');
  const frames = app.getRouterState()?.routes[0]?.state?.routes;
  expect(frames).toMatchObject([{ name: '(app)', state: { routes: [{ name: '(protected)' }] } }]);
});
