/*
 * Drives `DrawTogether` with two loads whose answers the test releases itself, one required and
 * one not. Each test settles them in a chosen order, moves time or focus, and compares the visible
 * texts.
 */
import { screen } from '@testing-library/react-native';

import { deferred } from '@/core/testing/deferred';
import { AppText } from '@/kit/controls/AppText';
import { renderScreen } from '@/kit/testing/renderScreen';

import { DrawTogether } from './DrawTogether';
import { useHold, useInPlace } from './useHold';
import { useLoad } from './useLoad';

type Answer = ReturnType<typeof deferred<{ data: string }>>;

/**
 * A required part holds the gate until its data is there. Having data isn't enough to be drawn:
 * `useInPlace` decides whether the text may take its place yet.
 */
function Part({ answer, isRequired }: { readonly answer: Answer; readonly isRequired?: boolean }) {
  const { data } = useLoad(() => answer.promise, []);
  useHold(isRequired === true && !data);
  return useInPlace(data !== undefined) ? <AppText>{data}</AppText> : null;
}

async function show() {
  const [card, list] = [deferred<{ data: string }>(), deferred<{ data: string }>()];
  const app = await renderScreen(
    <DrawTogether skeleton={<AppText>skeleton</AppText>}>
      <Part answer={card} />
      <Part answer={list} isRequired />
      <AppText>button</AppText>
    </DrawTogether>,
  );
  // The children are mounted beneath the skeleton from the start; "button" is missing from the
  // early results because the query skips what is hidden from accessibility.
  const shown = () => screen.getAllByText(/^(skeleton|card|list|button)$/).map(({ props }) => props.children);
  return { ...app, card, list, shown };
}

test('the skeleton stays until everything has arrived', async () => {
  const { card, list, shown, after, pass } = await show();
  await after(() => card.resolve({ data: 'card' }));
  // Even a minute doesn't lift the skeleton while the required list is outstanding.
  await pass(60_000);
  expect(shown()).toEqual(['skeleton']);
  await after(() => list.resolve({ data: 'list' }));
  expect(shown()).toEqual(['card', 'list', 'button']);
});

test('a part that the screen can do without is waited for briefly, and if late it takes its place on the next visit', async () => {
  const { card, list, shown, after, pass, blur, focus } = await show();
  await after(() => list.resolve({ data: 'list' }));
  expect(shown()).toEqual(['skeleton']);
  await pass(2500);
  expect(shown()).toEqual(['list', 'button']);
  await after(() => card.resolve({ data: 'card' }));
  // The card has its data now but stays out, so the button doesn't move under a finger. Coming
  // back to the screen starts the next round, which lets it in.
  expect(shown()).toEqual(['list', 'button']);
  await blur();
  await focus();
  expect(shown()).toEqual(['card', 'list', 'button']);
});
