/*
 * Runs the support screens and hooks against a fake service, fake pickers and a fake live
 * connection, then checks what the player sees and what was sent. Most tests open the thread of
 * one ticket, t1, through openThread. They then swap entries of app.service.routes between steps,
 * so the order of swap, press and live event is the scenario itself. Two themes recur: an answer
 * that comes late must not undo newer state, and a reply or ticket whose answer was lost must not
 * be stored twice.
 */
import { fireEvent, screen } from '@testing-library/react-native';

import { fakePickers, PRESIGN } from '@/account/testing/fakePickers';
import { deferred } from '@/core/testing/deferred';
import { type FakeRequest, type FakeRoutes, noAnswer } from '@/core/testing/fakeService';
import { renderScreen, renderScreenHook } from '@/kit/testing/renderScreen';
import * as documentPicker from '@/platform/documentPicker';

import { useAddTicket } from './add-ticket/useAddTicket';
import { LiveChatScreen } from './thread/LiveChatScreen';
import { toSupportAttachments } from './thread/threadRows';
import { useTickets } from './tickets/useTickets';

const LIST = 'GET /v1/support/tickets';
const MESSAGES = 'GET /v1/support/tickets/t1/messages';
const SEND = 'POST /v1/support/tickets/t1/messages';
const TICKET = { id: 't1', reference: 'BRV-1', subject: 'Missing deposit', status: 'open' };

/**
 * The id doubles as the seconds of the time, so id 1 gives 12:00:01Z and a higher id is a newer
 * message. Ids must stay a single digit for the time to be valid. There is no is_admin, so the row
 * counts as the player's.
 */
const message = (id: string, body: string) => ({
  id,
  ticket_id: 't1',
  user_id: 'ada',
  body,
  created: `2027-03-01T12:00:0${id}Z`,
});
/**
 * Returns a function instead of pressing at once, so that app.after can do the press itself and
 * wait for what follows.
 */
const press = (name: string | RegExp) => () => fireEvent.press(screen.getByRole('button', { name }));
const field = () => screen.getByPlaceholderText('Write a reply…');

function openThread(routes: FakeRoutes = {}) {
  // These defaults are spread before the caller's routes, so a test overrides just the calls it
  // cares about and otherwise gets an open ticket with no messages.
  const thread = { 'GET /v1/support/tickets/t1': { ticket: TICKET }, [MESSAGES]: { messages: [] } };
  return renderScreen(<LiveChatScreen />, { params: { ticketId: 't1' }, routes: { ...PRESIGN, ...thread, ...routes } });
}

test('an answer for the tab that was left is dropped, and the counts stay while a tab loads', async () => {
  const closed = deferred<object>();
  const open = { tickets: [TICKET], counts: { open: 1, closed: 2 } };
  // The open tab answers at once and the closed one stays pending until the test resolves it,
  // which lets the test leave the closed tab before its answer arrives.
  const { result, after } = await renderScreenHook(useTickets, {
    routes: { [LIST]: ({ query }: FakeRequest) => (query.status === 'open' ? open : closed.promise) },
  });
  await after(() => result.current.setTab('closed'));
  expect(result.current.counts).toEqual(open.counts);
  await after(() => result.current.setTab('open'));
  // The closed tab's answer arrives when the open tab is showing again. Without the drop, the
  // ticket "old" would replace t1 in the list.
  await after(() => closed.resolve({ tickets: [{ id: 'old' }] }));
  expect(result.current.tickets).toMatchObject([TICKET]);
});

// The cases are an open ticket, an empty list and a list that fails. The last two end at the same
// form, so a failed load never leaves the player on the spinner.
test.each([
  [{ tickets: [TICKET] }, '/user/support/live-chat?ticketId=t1'],
  [{ tickets: [] }, '/user/support/add-ticket'],
  [() => Promise.reject(noAnswer()), '/user/support/add-ticket'],
])('live chat without a ticket finds its way (%#)', async (answer, location) => {
  const app = await renderScreen(<LiveChatScreen />, { routes: { [LIST]: answer } });
  expect(app.location()).toBe(location);
});

test('a row that came live stays when an older load answers', async () => {
  const app = await openThread();
  const stale = deferred<object>();
  // The first load has already answered. From here a load hangs on the stale promise, so the one
  // that the connect event starts is older than the live row.
  app.service.routes[MESSAGES] = () => stale.promise;
  await app.receive('connect');
  await app.receive('support:message-added', message('1', 'Live'));
  // Any load started after the live row never answers, so the stale answer alone decides whether
  // the row survives.
  app.service.routes[MESSAGES] = () => deferred().promise;
  await app.after(() => stale.resolve({ messages: [] }));
  expect(screen.getByText('Live')).toBeTruthy();
});

test('a covered thread leaves its room, and joins again when it is back', async () => {
  const app = await openThread();
  await app.blur();
  await app.focus();
  // Opening the thread joins the room, blur leaves it and focus joins again. Comparing the whole
  // list also catches a doubled subscribe.
  const events = app.connection.sent.map(({ event }) => event);
  expect(events).toEqual(['support:subscribe', 'support:unsubscribe', 'support:subscribe']);
});

test('a reply survives every failure, then shows once although it comes twice', async () => {
  const pickers = fakePickers();
  // The size is exactly 10 * 1024 * 1024 bytes, the largest that is accepted. The null mime shows
  // that the hook sets the PDF type itself.
  const pdf = { uri: 'file:///a.pdf', name: 'receipt.pdf', mime: null, size: 10_485_760 };
  const documents = jest.spyOn(documentPicker, 'pickDocuments').mockResolvedValue([pdf]);
  const app = await openThread({ [SEND]: () => Promise.reject(noAnswer()) });
  fireEvent.changeText(field(), ' Here it is ');

  // One byte over the limit, for one pick only. Later picks fall back to the file that fits.
  documents.mockResolvedValueOnce([{ ...pdf, size: pdf.size + 1 }]);
  await app.after(press('PDF'));
  expect(screen.getByText('That PDF is larger than 10 MB. Please send a smaller file.')).toBeTruthy();
  // Storage refuses a single upload, so the third press on PDF is the one that stages the file.
  pickers.storage.mockResolvedValueOnce(false);
  await app.after(press('PDF'));
  expect(screen.getByText("Couldn't upload the file.")).toBeTruthy();
  await app.after(press('PDF'));
  // The send gets no answer and the thread's messages are still empty, so the reply can be neither
  // confirmed nor ruled out.
  await app.after(press(/^Send/));
  expect(screen.getByText(/^We couldn't confirm that/)).toBeTruthy();

  app.service.routes[SEND] = { message: message('1', 'Here it is') };
  await app.after(press(/^Send/));
  // The row with id 1 comes once as the answer and once over the live connection, and must be
  // drawn once.
  await app.receive('support:message-added', message('1', 'Here it is'));
  // The typed text had a space at each end, which is trimmed off before sending. The staged file
  // goes along by its uploaded address.
  expect(app.service.sent(SEND).at(-1)?.body).toEqual({ body: 'Here it is', screenshots: ['https://store/file'] });
  expect(screen.getAllByText('Here it is')).toHaveLength(1);
  expect(screen.queryByText('receipt.pdf')).toBeNull();
});

test('a reply whose answer is lost counts as sent once the service has it, not for an older one like it', async () => {
  const older = message('1', 'Hello');
  // The older message has the same words but was on screen before the send, so the look-up must
  // not take it for the new reply. The draft therefore stays after the first try.
  const app = await openThread({ [MESSAGES]: { messages: [older] }, [SEND]: () => Promise.reject(noAnswer()) });
  fireEvent.changeText(field(), 'Hello');
  await app.after(press(/^Send/));
  expect(field()).toHaveDisplayValue('Hello');

  // Sending still fails here, so only the look-up can settle the second press, by finding message
  // 2. Both greetings then show.
  app.service.routes[MESSAGES] = { messages: [message('2', 'Hello'), older] };
  await app.after(press(/^Send/));
  expect(field()).toHaveDisplayValue('');
  expect(screen.getAllByText('Hello')).toHaveLength(2);
  expect(screen.queryByText(/^We couldn't confirm that/)).toBeNull();
});

test('a reply whose answer and look-up are both lost is stored once, and the same words later are a new reply', async () => {
  const app = await openThread({ [SEND]: () => Promise.reject(noAnswer()) });
  // Swapped in after the thread has opened, so the first load works and just the look-ups fail.
  app.service.routes[MESSAGES] = () => Promise.reject(noAnswer());
  fireEvent.changeText(field(), 'Hello');
  // The second press must look for the first reply before it posts again. As that look-up fails
  // too, one POST is counted below.
  for (let tries = 0; tries < 2; tries += 1) await app.after(press(/^Send/));
  expect(field()).toHaveDisplayValue('Hello');

  // The live row settles the doubt without another press and empties the field.
  await app.receive('support:message-added', message('1', 'Hello'));
  expect(field()).toHaveDisplayValue('');
  expect(app.service.sent(SEND)).toHaveLength(1);

  // The list now holds message 1, which belongs to the settled reply. Finding it must not swallow
  // the second one, so a second POST is expected.
  app.service.routes[MESSAGES] = { messages: [message('1', 'Hello')] };
  app.service.routes[SEND] = { message: message('2', 'Hello') };
  fireEvent.changeText(field(), 'Hello');
  await app.after(press(/^Send/));
  expect(app.service.sent(SEND)).toHaveLength(2);
  expect(screen.getAllByText('Hello')).toHaveLength(2);
});

test('a reply that shows in the thread before its answer is lost counts as sent, and the same words can be sent again', async () => {
  const answer = deferred<object>();
  const app = await openThread({ [SEND]: () => answer.promise });
  fireEvent.changeText(field(), 'Hello');
  await app.after(press(/^Send/));
  // The row arrives while the POST is still pending, and that is enough to empty the field.
  await app.receive('support:message-added', message('1', 'Hello'));
  expect(field()).toHaveDisplayValue('');

  app.service.routes[MESSAGES] = { messages: [message('1', 'Hello')] };
  app.service.routes[SEND] = { message: message('2', 'Hello') };
  // The first answer fails only after its reply was seen in the thread. This late failure must not
  // put the same words in doubt when they are typed again.
  await app.after(() => answer.reject(noAnswer()));
  fireEvent.changeText(field(), 'Hello');
  await app.after(press(/^Send/));
  expect(app.service.sent(SEND)).toHaveLength(2);
  expect(screen.getAllByText('Hello')).toHaveLength(2);
});

test('a refused library says so, and a ticket that closes and opens again keeps the unsent reply', async () => {
  fakePickers().library.mockResolvedValue({ granted: false });
  const app = await openThread();
  fireEvent.changeText(field(), 'One more thing');
  await app.after(press('Photo'));
  expect(screen.getByText('Please allow photo access to choose from your gallery.')).toBeTruthy();
  await app.after(press('Not now'));

  await app.receive('support:status-changed', { ticket_id: 't1', status: 'closed' });
  // The composer is gone while the ticket is closed, but the draft lives in a hook of the screen,
  // which stays mounted.
  expect(screen.queryByPlaceholderText('Write a reply…')).toBeNull();
  await app.receive('support:status-changed', { ticket_id: 't1', status: 'open' });
  expect(field()).toHaveDisplayValue('One more thing');
});

test('only a path that ends in .pdf is a document', () => {
  // Upper case with a query still counts as a document. The other two have .pdf inside the file
  // name or in the query, where it does not count.
  const urls = ['https://s/a.PDF?x=1', 'https://s/a.pdf.png', 'https://s/a.png?name=b.pdf'];
  expect(toSupportAttachments(urls).map(({ kind }) => kind)).toEqual(['file', 'image', 'image']);
});

test.each([
  ['at once', 0],
  ['by a later try, once the list loads again', 2],
])('a new ticket whose answer is lost is found %s, and is not sent twice', async (_, failedLoads) => {
  const create = 'POST /v1/support/tickets';
  const body = 'It never came.';
  // Counts the list calls. With failedLoads at 2, calls one and two are rejected and the third
  // returns the tickets.
  let loads = 0;
  // Two decoys come first: one with another body, and one with the same subject and body but a
  // date years back. Matching on the words alone would pick "older" instead of t1.
  const tickets = [
    { ...TICKET, id: 'other', body: 'Another one.' },
    { ...TICKET, id: 'older', body, created: '2020-01-01T12:00:00Z' },
    { ...TICKET, body },
  ];
  const app = await renderScreenHook(() => useAddTicket({ category: 'wallet', subject: TICKET.subject }), {
    routes: {
      [create]: () => Promise.reject(noAnswer()),
      [LIST]: () => ((loads += 1) > failedLoads ? { tickets } : Promise.reject(noAnswer())),
    },
  });
  await app.after(() => app.result.current.setBody(body));
  // Submits failedLoads + 1 times, so one press in the first case and three in the second, while
  // the create call may be counted just once.
  for (let tries = 0; tries <= failedLoads; tries += 1) await app.after(app.result.current.submit);
  expect(app.location()).toContain('t1');
  expect(app.service.sent(create)).toHaveLength(1);
});
