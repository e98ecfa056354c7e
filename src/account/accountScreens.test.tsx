/*
 * Drives the account screens, two form hooks and the hub's list of rows against a fake service,
 * then checks the text on screen, the bodies sent and the stored user. The routes given to a
 * render decide what the service answers, by method and path. Some tests change app.service.routes
 * between two presses, so that the same call fails first and succeeds later. Steps that reach the
 * service are awaited through after before anything is asserted.
 */
import { fireEvent, screen } from '@testing-library/react-native';
import { Linking } from 'react-native';

import { noAnswer, refusal } from '@/core/testing/fakeService';
import { renderScreen, renderScreenHook } from '@/kit/testing/renderScreen';

import { AboutScreen } from './about/AboutScreen';
import { DeleteAccountScreen } from './closure/DeleteAccountScreen';
import { EliteScreen } from './elite/EliteScreen';
import { ExportDataScreen } from './export/ExportDataScreen';
import { FaqsScreen } from './faqs/FaqsScreen';
import { hubSections } from './hub/hubSections';
import { useKycForm } from './identity/useKycForm';
import { useVerifyPhone } from './phone/useVerifyPhone';
import { TeamNameScreen } from './team-name/TeamNameScreen';
import { fakePickers, PRESIGN } from './testing/fakePickers';

// Keeps the real module and fixes just the release label. Jest lifts this call above the imports,
// so the screens load with the mock in place.
jest.mock('@/core/analytics/buildInfo', () => ({
  ...jest.requireActual('@/core/analytics/buildInfo'),
  releaseLabel: () => '1.0.0',
}));

/**
 * Returns a function instead of pressing at once, so it can be handed to app.after; the button is
 * looked up when that function runs. To press directly, call the result, as in press('Clear
 * search')().
 */
const press = (name: string) => () => fireEvent.press(screen.getByRole('button', { name }));
const type = (label: string, text: string) => fireEvent.changeText(screen.getByLabelText(label), text);
/**
 * Makes the rejected promise at the moment of the call. One made up front could be reported as an
 * unhandled rejection before the code asks for it.
 */
const failWith = (reply: unknown) => () => Promise.reject(reply);

test('the hub hides what a support view, a closed programme or a money-out lock forbids', () => {
  // One flag turns all three limits on or off together. Security stands in the list as its title
  // alone, so its absence shows as one entry instead of one for each row.
  const labels = (isLimited: boolean) =>
    hubSections({}, { isReadOnly: isLimited, isReferralOpen: !isLimited, moneyOutLocked: isLimited }).flatMap(
      ({ title, rows }) => (title === 'Security' ? title : rows.map(({ label }) => label)),
    );
  const hidden = labels(false).filter((label) => !labels(true).includes(label));
  expect(hidden).toEqual(['Elite games', 'Refer & Earn', 'Security', 'Payout accounts']);
});

test('a pasted team name loses its prefix, a refusal shows under it, and a save ends the request for one', async () => {
  const SAVE = 'PUT /v1/me/team-handle';
  const app = await renderScreen(<TeamNameScreen />, {
    user: { id: 'ada', team_handle_required: true },
    routes: { [SAVE]: failWith(refusal('No', { errors: { staff_handle: 'This name is taken.' } })) },
  });
  // The text is tidied as it is typed: the prefix goes whatever its case, each word gets a capital
  // and the spaces close up, so "big Ada Lovelace" becomes BigAdaLovelace.
  type('Team name after Brevanto_', 'BREVANTO_big Ada Lovelace');
  expect(screen.getByText('Brevanto_BigAdaLovelace')).toBeTruthy();
  await app.after(press('Save team name'));
  expect(screen.getByText('This name is taken.')).toBeTruthy();
  expect(screen.queryByText(/Players will see/)).toBeNull();

  app.service.routes[SAVE] = { username: 'Brevanto_BigAdaLovelace' };
  await app.after(press('Save team name'));
  // The reply holds just a username, so the flag has to be cleared on this side; nothing in the
  // answer says so.
  expect(app.store.getState().auth.user?.team_handle_required).toBe(false);
});

test("the code is checked for the service's form of the number, and a refused number leads back to it", async () => {
  const { result, service, after } = await renderScreenHook(useVerifyPhone, {
    routes: {
      'POST /v1/me/phone/request-otp': { phone: '+2348012345678' },
      'POST /v1/me/phone/verify': failWith(refusal('No', { errors: { phone: 'Taken.' } })),
    },
  });
  // The local form 08012345678 leads to no request, as the list below shows. The second number
  // goes out with its spaces removed and its 0 kept, as +23408012345678.
  for (const number of ['08012345678', '+234 0801 234 5678']) {
    await after(() => result.current.typePhone(number));
    await after(() => result.current.sendCode());
  }
  await after(() => result.current.typeCode('123456'));
  await after(() => result.current.verify());
  // The second body carries +2348012345678, which is the number in the service's reply and not the
  // one typed.
  expect(service.requests.map(({ body }) => body)).toEqual([
    { phone: '+23408012345678' },
    { phone: '+2348012345678', otp: '123456' },
  ]);
  expect(result.current).toMatchObject({ step: 'enter-number', fieldError: 'Taken.' });
});

test('an identity submission names what is missing, then sends a type of its country and the challenge', async () => {
  const pickers = fakePickers();
  const { result, service, after } = await renderScreenHook(useKycForm, {
    user: { _id: 'ada', first_name: 'Ada ', last_name: 'Obi', country_code: 'ng' },
    routes: {
      ...PRESIGN,
      'GET /v1/kyc/liveness/challenge': { challenge: { nonce: 'n', verified: true } },
      'POST /v1/kyc/submit': {},
    },
  });
  await after(() => result.current.typeDate('1995/04/12'));
  await after(() => result.current.chooseType('national_id'));
  await after(() => result.current.typeCountry('gha'));
  await after(() => result.current.front.pickAndUpload('library'));
  // Refuses the camera once. The next attempt falls back to the default answer of fakePickers,
  // with which the later selfie succeeds.
  pickers.camera.mockResolvedValueOnce({ granted: false });
  await after(() => result.current.selfie.pickAndUpload('camera'));
  expect(screen.getByText('Please allow camera access to take a photo.')).toBeTruthy();
  const openSettings = jest.spyOn(Linking, 'openSettings').mockResolvedValue();
  fireEvent.press(screen.getByRole('button', { name: 'Open settings' }));
  expect(openSettings).toHaveBeenCalled();
  await after(() => result.current.submit());
  expect(result.current.error).toBe('Take a selfie with your camera.');

  await after(() => result.current.selfie.pickAndUpload('camera'));
  await after(() => result.current.submit());
  const photo = { url: 'https://store/file', mime: 'image/jpeg', sha256: '' };
  // One body for two submits: the first stopped at the missing selfie. 1995/04/12 has gained
  // dashes, gha has become GH, national_id is ghana_card for that country, and the space after the
  // first name is gone. The challenge said verified: true, but the app sends false and does not
  // pass that claim on.
  expect(service.sent('POST /v1/kyc/submit').map(({ body }) => body)).toEqual([
    {
      documents: { id_front: photo, id_back: null, selfie: photo },
      document_metadata: {
        id_type: 'ghana_card',
        id_country: 'GH',
        id_number: null,
        full_name: 'Ada Obi',
        date_of_birth: '1995-04-12',
      },
      liveness: { nonce: 'n', verified: false },
    },
  ]);
});

describe('closure', () => {
  const [STATUS, REQUEST, CANCEL] = ['GET /v1/me/deletion', 'POST /v1/me/deletion', 'DELETE /v1/me/deletion'];

  test('has no form until its state has loaded, and shows the blockers of a refusal', async () => {
    const blocked = refusal('Not yet.', { blockers: [{ code: 'game', message: 'A game is running.' }] });
    const app = await renderScreen(<DeleteAccountScreen />, {
      routes: { [STATUS]: failWith(noAnswer()), [REQUEST]: failWith(blocked) },
    });
    expect(screen.queryByText('Close my account')).toBeNull();
    app.service.routes[STATUS] = { eligible: true, requires_password: true, requires_pin: true };
    await app.after(press('Retry'));

    type('Your password', ' secret');
    type('Type DELETE to confirm', ' delete ');
    // Stops at the missing PIN and sends nothing, so the one body below comes from the second
    // press. In it the password keeps its leading space and the PIN loses its trailing one.
    await app.after(press('Close my account'));
    expect(screen.getByText('Enter your PIN.')).toBeTruthy();
    type('Your PIN', '2580 ');
    await app.after(press('Close my account'));
    expect(app.service.sent(REQUEST).map(({ body }) => body)).toEqual([
      { password: ' secret', pin: '2580', reason: '' },
    ]);
    expect(screen.getByText('A game is running.')).toBeTruthy();

    // Coming back into focus loads the state again. It still says eligible, which ends the blocked
    // view and hides the old refusal with it.
    await app.blur();
    await app.focus();
    expect(screen.getByText('Close my account')).toBeTruthy();
    expect(screen.queryByText('Not yet.')).toBeNull();
  });

  test('shows that it was scheduled, and then that it was kept, when the answers are lost', async () => {
    const app = await renderScreen(<DeleteAccountScreen />, {
      routes: { [STATUS]: { eligible: true }, [REQUEST]: failWith(noAnswer()), [CANCEL]: failWith(noAnswer()) },
    });
    // Changed after the first render: the form opens on an eligible account, and the reread after
    // the lost answer finds the closure scheduled, so no error is shown.
    app.service.routes[STATUS] = { status: 'PENDING', scheduled_for: '2027-03-05T12:00:00Z', days_remaining: 1 };
    type('Type DELETE to confirm', 'DELETE');
    await app.after(press('Close my account'));
    expect(screen.getByText('It will be closed on 5 March 2027 — 1 day from now.')).toBeTruthy();
    expect(screen.queryByText("Couldn't submit your request.")).toBeNull();
    expect(app.store.getState().auth.user?.deletion_status).toBe('PENDING');

    app.service.routes[STATUS] = { status: '', eligible: true };
    await app.after(press('Keep my account'));
    expect(screen.getByText('Close my account')).toBeTruthy();
    expect(screen.queryByText("Couldn't cancel your request.")).toBeNull();
    expect(app.store.getState().auth.user?.deletion_status).toBe('');
  });
});

test('an export whose link was lost is asked for again at once, and then by Retry', async () => {
  const [STATUS, BUILD] = ['GET /v1/me/data-export', 'POST /v1/me/data-export'];
  const app = await renderScreen(<ExportDataScreen />, {
    routes: { [STATUS]: { can_export: true }, [BUILD]: failWith(noAnswer()) },
  });
  await app.after(press('Build my file'));
  // Two requests from one press: with no answer and a status that still allows an export, the
  // screen asks once more before it offers Retry.
  expect(app.service.sent(BUILD)).toHaveLength(2);
  expect(screen.getByText(/^We couldn't confirm that/)).toBeTruthy();
  Object.assign(app.service.routes, { [STATUS]: { days_until_next: 7 }, [BUILD]: { url: 'https://store/export' } });
  await app.after(press('Retry'));
  expect(screen.getByText('Your file is ready')).toBeTruthy();
});

test('an export opens a web address and nothing else', async () => {
  const open = jest.spyOn(Linking, 'openURL');
  const app = await renderScreen(<ExportDataScreen />, {
    routes: { 'GET /v1/me/data-export': { can_export: true }, 'POST /v1/me/data-export': { url: 'intent://store/a' } },
  });
  await app.after(press('Build my file'));
  await app.after(press('Download'));
  expect(screen.getByText('Could not open the link')).toBeTruthy();
  expect(open).not.toHaveBeenCalled();
});

test('Go Elite needs the tick, and a sharing switch that was not saved goes back', async () => {
  const app = await renderScreen(<EliteScreen />, {
    routes: {
      'GET /v1/elite/me': { may_go_elite: true },
      'POST /v1/elite/opt-in': { elite: true, source: 'opt_in', switch_back_from: '2027-03-15T12:00:00Z' },
      'GET /v1/me/share-wins': { share_wins: false },
      'POST /v1/me/share-wins': failWith(noAnswer()),
    },
  });
  expect(screen.getByRole('button', { name: 'Go Elite' })).toBeDisabled();
  fireEvent.press(screen.getByRole('checkbox'));
  await app.after(press('Go Elite'));
  expect(screen.getByText("You're now an Elite player 🏆. You can return to regular games from 15 Mar.")).toBeTruthy();
  expect(screen.getByRole('button', { name: 'Return to regular games' })).toBeDisabled();

  // The write gets no answer and the service still reads false, so the switch has to return to
  // off.
  await app.after(() => fireEvent.press(screen.getByRole('switch')));
  expect(screen.getByRole('switch')).not.toBeChecked();
  expect(screen.getByText(/couldn't confirm that/)).toBeTruthy();
});

// The first item just names the case in the title. A missing hero is filled with built-in wording,
// and a section of unknown type or without its list must not stop the valid one from being drawn.
test.each([
  ['lacks its hero', { sections: [], copyright: '' }, 'Play. Compete. Cash out.'],
  [
    'has unknown and broken sections',
    {
      hero: { brand: 'B', tagline: 'T', sub: 'S' },
      sections: [
        { type: 'video' },
        { type: 'steps', title: 'No list' },
        { type: 'paragraphs', title: 'P', paragraphs: ['Kept'] },
      ],
      copyright: '{year}',
    },
    'Kept',
  ],
])('About still draws when the document %s', async (_, body, shown) => {
  await renderScreen(<AboutScreen />, { routes: { 'GET /v1/app/content/about': { body } } });
  expect(screen.getByText(shown)).toBeTruthy();
});

test('FAQs are ordered, and a search opens its matches and leaves them open', async () => {
  const item = (_id: string, answer: string, idx?: number) => ({ _id, question: `Q${_id}`, answer, idx });
  // Both groups hold an item with _id 1, so open items can't be told apart by that id alone.
  const faqs = {
    a: { _id: 'a', title: 'Deposits', idx: 2, faq_contents: [item('1', 'By USSD.', 1), item('2', 'Soon.')] },
    b: { _id: 'b', title: 'Games', faq_contents: [item('1', 'Twice.')] },
  };
  await renderScreen(<FaqsScreen />, { routes: { 'GET /v1/faqs': faqs } });
  const questions = () =>
    screen.getAllByRole('button', { name: /^Q/ }).map(({ props }) => props.accessibilityLabel ?? props['aria-label']);
  type('Search FAQs', ' ussd ');
  expect(questions()).toEqual(['Q1, expanded']);
  press('Clear search')();
  // Entries without idx come first: Games before Deposits, and inside Deposits Q2 before Q1. So
  // the last Q1 is the deposit answer that the search for "ussd" opened, and the first is the
  // untouched one from Games.
  expect(questions()).toEqual(['Q1, collapsed', 'Q2, collapsed', 'Q1, expanded']);
});
