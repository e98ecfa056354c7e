/*
 * Renders the referral screens and the claim card against a fake service whose routes are set for
 * each test, then checks the visible text. The cases concentrate on partial and failed answers: a
 * refused claim, no connection, a closed programme, and one of two calls failing. Changing a route
 * in mid-test takes effect at the next load, which a blur and a focus bring about.
 */
import { fireEvent, screen } from '@testing-library/react-native';

import { noAnswer, refusal } from '@/core/testing/fakeService';
import { renderScreen } from '@/kit/testing/renderScreen';

import { InviteClaimCard } from './InviteClaimCard';
import { ReferEarnScreen } from './ReferEarnScreen';
import { ReferralLeaderboardScreen } from './ReferralLeaderboardScreen';

const CLAIM = 'POST /v1/me/referral/claim';
/**
 * Gives back a function so that the rejection is created when the route is called. A promise
 * rejected while the tables are being built would count as unhandled.
 */
const fails = (reply: unknown) => () => Promise.reject(reply);
const streak = { current: 1, longest: 1, tokens: 0 };
const off = fails(refusal('Closed.', { code: 'REFERRAL_OFF' }, 403));

// The last case answers with null and still expects the success text, so the card must not depend
// on a body in the reply.
test.each([
  ['a refusal of the code', fails(refusal('No.', { errors: { code: 'Unknown code.' } }, 422)), 'Unknown code.'],
  ['no answer', fails(noAnswer()), "We couldn't confirm that. Check how it stands now before trying again."],
  ['a success without data', null, 'your friend gets the credit when you make your first deposit.'],
])('a claim meets %s', async (_, answer, text) => {
  const card = <InviteClaimCard token="token" until="soon" onClaimed={() => {}} />;
  const app = await renderScreen(card, {
    routes: { [CLAIM]: answer, 'GET /v1/me/referral': { claim: { eligible: true } } },
  });
  // The first press happens with an empty field. Because the later check finds exactly one
  // request, it also proves that this press sent nothing.
  const add = () => app.after(() => fireEvent.press(screen.getByLabelText('Add invite code')));
  await add();
  expect(screen.getByText('Enter the invite code your friend shared.')).toBeTruthy();

  // The hyphen, the space and the small letters are there on purpose: the request must carry
  // AB12CD.
  fireEvent.changeText(screen.getByLabelText("Your friend's invite code"), 'ab-12 cd');
  await add();
  expect(app.service.sent(CLAIM).map(({ body }) => body)).toEqual([{ code: 'AB12CD' }]);
  expect(screen.getByText(text)).toBeTruthy();
});

test("offline, the code follows from the player's id; with a summary, the bonus is added up from its rows", async () => {
  const app = await renderScreen(<ReferEarnScreen />, {
    user: { id: '1a-2b-3c-4d' },
    routes: { 'GET /v1/me/referral': fails(noAnswer()), 'GET /v1/app/monetization': { show_fee_on_withdraw: true } },
  });
  // The expected code is QLR followed by 2b3c4d in capitals, the last six characters of the id
  // once its hyphens are gone.
  expect(screen.getByText('QLR2B3C4D')).toBeTruthy();
  expect(screen.getByText('Invite friends to play')).toBeTruthy();

  const referrals = [150_060, 20_000].map((earned) => ({
    id: `${earned}`,
    name: 'Yaw',
    status: 'qualified',
    earned,
    currency: 'NGN',
  }));
  // No totals by currency are given, so the bonus has to come from the rows: 150060 + 20000 =
  // 170060, shown as ₦1,700.60, while the first row alone is rounded to ₦1,501.
  app.service.routes['GET /v1/me/referral'] = { code: 'QLRADA', referrals, total_referrals: 2 };
  await app.blur();
  await app.focus();
  for (const text of ['QLRADA', '₦1,700.60', '+₦1,501']) expect(screen.getByText(text)).toBeTruthy();
});

// Each case lists the board's answer, the streak's answer, the texts that must appear and one that
// must not. In the last case both calls fail, and the board's message is the one expected.
test.each([
  [
    'open',
    { rows: [{ rank: 1, name: 'yaw', referrals: 3 }] },
    streak,
    ['1 day in a row', /not in the top 1 yet/],
    'Retry',
  ],
  ['switched off', off, streak, ['Your daily streak', '1 day in a row'], /Top referrers|Retry/],
  ['off, and the streak fails', off, fails(noAnswer()), ["Couldn't update your streak."], /in a row/],
  ['unreachable', fails(noAnswer()), fails(noAnswer()), ["Couldn't load the leaderboard."], /Nobody has referred/],
])('the referral leaderboard when the programme is %s', async (_, board, visit, shown, absent) => {
  await renderScreen(<ReferralLeaderboardScreen />, {
    routes: { 'GET /v1/me/referrals/leaderboard': board, 'POST /v1/me/streak': visit },
  });
  for (const text of shown) expect(screen.getByText(text)).toBeTruthy();
  expect(screen.queryByText(absent)).toBeNull();
});
