import { renderScreenHook } from '@/kit/testing/renderScreen';

import { useWhenInFront } from './useWhenInFront';

const PLAYER = { id: 'ada' };

async function open() {
  const steps: string[] = [];
  const app = await renderScreenHook(useWhenInFront, { user: PLAYER });
  const whenInFront = app.result.current;
  return { ...app, steps, late: (name: string) => app.after(() => whenInFront(() => steps.push(name))) };
}

test('a step is taken at once on the screen in front, else on the return to it', async () => {
  const app = await open();
  await app.late('at once');
  expect(app.steps).toEqual(['at once']);
  await app.blur();
  await app.late('later');
  await app.pass(1000);
  expect(app.steps).toEqual(['at once']);
  await app.focus();
  expect(app.steps).toEqual(['at once', 'later']);
  await app.blur();
  await app.focus();
  expect(app.steps).toHaveLength(2);
});

test('no step is taken for the next player, or once the component is gone', async () => {
  const app = await open();
  await app.blur();
  await app.late('for ada');
  await app.signIn({ id: 'kofi' });
  await app.focus();
  app.unmount();
  await app.late('for a closed sheet');
  expect(app.steps).toEqual([]);
});
