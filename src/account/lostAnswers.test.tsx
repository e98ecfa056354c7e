/*
 * Drives the account hooks against a fake service that loses the answer to a change, and checks
 * what the player ends up with. Each test brings a hook to the point of the change, lets the
 * answer go missing while the matching read shows the state afterwards, and expects the hook to
 * settle the matter from that read. Where the read can't settle it, the doubt itself must be
 * shown.
 */
import { type FakeRoutes, loseAnswer, noAnswer } from '@/core/testing/fakeService';
import { Alert } from '@/kit/messages/Alert';
import { renderScreenHook } from '@/kit/testing/renderScreen';

import { useKycForm } from './identity/useKycForm';
import { useVerifyPhone } from './phone/useVerifyPhone';
import { useTicketThread } from './support/thread/useTicketThread';
import { useTeamNameForm } from './team-name/useTeamNameForm';
import { fakePickers, PRESIGN } from './testing/fakePickers';

const ME = 'GET /v1/me';
const user = { id: 'ada', first_name: 'Ada', username: 'ada', phone: '+2348030000001' } as const;

/** Uses a form, one step after the other, each after the render that the one before has caused. */
async function use<T>(useForm: () => T, routes: FakeRoutes, steps: readonly ((form: T) => unknown)[]) {
  const app = await renderScreenHook(useForm, { user, routes });
  // `result.current` is read afresh for each step, because a form taken before a render would
  // still close over the old values.
  for (const step of steps) await app.after(() => step(app.result.current));
  return app;
}

test('a team name whose answer was lost is saved, and leads back to the account', async () => {
  const app = await use(useTeamNameForm, {}, [({ change }) => change('Lions')]);
  // The record's username ends in the typed Lions but doesn't equal it, so a plain comparison
  // would take the saved name for unsaved.
  loseAnswer(app.service.routes, 'PUT /v1/me/team-handle', { [ME]: { ...user, username: 'Brevanto_Lions' } });
  await app.after(() => app.result.current.save());
  expect([app.result.current.bannerError, app.location()]).toEqual([null, '/user/account']);
});

test('after lost answers another code is asked for, and the phone number is verified', async () => {
  const { phone } = user;
  const CODE = 'POST /v1/me/phone/request-otp';
  // This send rejects without an answer, so the form stays on the number step; the route is
  // replaced below, and the second send opens the code step.
  const app = await use(useVerifyPhone, { [CODE]: () => Promise.reject(noAnswer()) }, [({ sendCode }) => sendCode()]);
  expect(app.result.current.bannerError).toMatch(/^We couldn't confirm that the code was sent/);
  app.service.routes[CODE] = { phone };
  await app.after(() => app.result.current.sendCode());
  await app.after(() => app.result.current.typeCode('123456'));
  loseAnswer(app.service.routes, 'POST /v1/me/phone/verify', { [ME]: { ...user, is_phone_verified: 'Yes' } });
  await app.after(() => app.result.current.verify());
  expect([app.result.current.fieldError, app.location()]).toEqual([null, '/user/account']);
});

test.each([
  { before: 'NONE', outcome: 'Submitted' },
  { before: 'PENDING', outcome: "We couldn't confirm that. Check how it stands now before trying again." },
])('an identity submission without an answer, after the state $before', async ({ before, outcome }) => {
  fakePickers();
  // Without the clearing, calls left on the spy by the first row could be read as the second row's
  // outcome.
  const alert = jest.spyOn(Alert, 'alert').mockClear();
  const app = await use(
    () => useKycForm({ kyc_status: before }),
    { ...PRESIGN, 'GET /v1/kyc/liveness/challenge': {} },
    [
      ({ typeDate }) => typeDate('19950412'),
      ({ front }) => front.pickAndUpload('library'),
      ({ selfie }) => selfie.pickAndUpload('camera'),
    ],
  );
  // Both rows read PENDING afterwards: coming from NONE that proves the submission arrived, while
  // PENDING before and after proves nothing.
  loseAnswer(app.service.routes, 'POST /v1/kyc/submit', { 'GET /v1/kyc/status': { kyc_status: 'PENDING' } });
  await app.after(() => app.result.current.submit());
  expect(alert.mock.calls[0]?.[0] ?? app.result.current.error).toBe(outcome);
});

test('a ticket that was reopened without an answer is open', async () => {
  const alert = jest.spyOn(Alert, 'alert');
  const ticket = { id: 't', _id: 't', status: 'resolved', created: '2026-01-01T00:00:00Z' };
  const path = '/v1/support/tickets/t';
  const app = await use(
    () => useTicketThread('t'),
    { [`GET ${path}`]: { ticket }, [`GET ${path}/messages`]: { messages: [] } },
    [],
  );
  expect(app.result.current.ticket?.status).toBe('resolved');
  loseAnswer(app.service.routes, `PATCH ${path}`, { [`GET ${path}`]: { ticket: { ...ticket, status: 'open' } } });
  await app.after(() => app.result.current.reopen());
  expect([app.result.current.ticket?.status, alert.mock.calls]).toEqual(['open', []]);
});
