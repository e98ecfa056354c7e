/*
 * Checks that labels made from a time change as time passes, without new props. A conversation row
 * and a message bubble with the same timestamp are rendered once, then the test moves the time on
 * and reads both texts again.
 */
import { screen } from '@testing-library/react-native';

import { MINUTE_MS } from '@/core/time/durations';
import { renderScreen } from '@/kit/testing/renderScreen';
import { MessageBubble } from '@/messaging/kit/MessageBubble';
import { storedRow } from '@/messaging/thread/testRows';

import { ConversationRow } from './ConversationRow';

// The factory loads the fake itself, because jest hoists this call above the imports.
jest.mock('@/platform/appState', () => jest.requireActual('@/kit/testing/fakeAppState'));

test('the age of a conversation and the day above a message move on while they are in view', async () => {
  // Half an hour before local midnight: 5 and then 25 minutes end exactly at 00:00, so the day
  // label turns while the age reads "30m".
  const sentAt = new Date(2025, 2, 11, 23, 30);
  const created = sentAt.toISOString();
  const row = storedRow(1, { created });
  const actions = { onReply: jest.fn(), onOpenPicker: jest.fn(), onChipPress: jest.fn() };
  const { pass } = await renderScreen(
    <>
      <ConversationRow conversation={{ id: 'c', type: 'direct', last_message_at: created }} myId="ada" />
      <MessageBubble message={row} isMine={false} {...actions} />
    </>,
    { now: sentAt.getTime() },
  );
  // Matches whole texts only and keeps their order on screen: the age first, then the day.
  const shown = () => screen.getAllByText(/^(now|\d+[mh]|Today|Yesterday)$/).map(({ props }) => props.children);
  expect(shown()).toEqual(['now', 'Today']);
  await pass(5 * MINUTE_MS);
  expect(shown()).toEqual(['5m', 'Today']);
  await pass(25 * MINUTE_MS);
  expect(shown()).toEqual(['30m', 'Yesterday']);
});
