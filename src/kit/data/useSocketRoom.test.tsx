import { useState } from 'react';

import { useSocketRoom } from '@/core/socket/useSocketRoom';
import { renderScreenHook } from '@/kit/testing/renderScreen';

test('a screen stays in its room across renders, with its newest handlers, and moves with its id', async () => {
  function useTicket() {
    const [id, setId] = useState('t1');
    const [count, setCount] = useState(0);
    useSocketRoom('support', id, { 'support:message-added': () => setCount(count + 1) });
    return { count, setId };
  }
  const { result, after, receive, connection } = await renderScreenHook(useTicket);
  for (const ticket_id of ['t1', 't2', 't1']) await receive('support:message-added', { ticket_id });
  expect(result.current.count).toBe(2);

  await after(() => result.current.setId('t2'));
  expect(connection.sent).toEqual([
    { event: 'support:subscribe', payload: { ticketId: 't1' } },
    { event: 'support:unsubscribe', payload: { ticketId: 't1' } },
    { event: 'support:subscribe', payload: { ticketId: 't2' } },
  ]);
});
