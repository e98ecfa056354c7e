/*
 * Pins the exact wording of both cards, including ordinals, rounding of the time left and the
 * conditions under which the Game Night card disappears. Amounts are in minor units, so 50_000
 * reads as ₦500.
 */
import { gameNightTexts, nudgeTexts } from './cardTexts';

test('the nudge says what a practice run would have won', () => {
  const nudge = { entry_fee: 50_000, would_have_won: 200_000 };
  expect(nudgeTexts({ ...nudge, rank: 3 })).toEqual({
    title: 'That run would have placed 3rd',
    body: 'In a real ₦500 group that finished recently, 3rd place won ₦2,000.',
  });
  expect(nudgeTexts({ ...nudge, rank: 9, would_have_won: 0 }).body).toMatch(/9th place was outside the prizes\.$/);
  // The teens take "th" even above one hundred, while 21, 22 and 101 follow their last digit.
  const places = [1, 2, 4, 10, 11, 12, 13, 21, 22, 101, 111, 113].map((rank) =>
    nudgeTexts({ ...nudge, rank })
      .title.split(' ')
      .at(-1),
  );
  expect(places).toEqual([
    '1st',
    '2nd',
    '4th',
    '10th',
    '11th',
    '12th',
    '13th',
    '21st',
    '22nd',
    '101st',
    '111th',
    '113th',
  ]);
});

test('the Game Night card says when it starts or ends, and is gone afterwards', () => {
  const night = {
    tonight: true,
    featured_game_name: 'Sudoku',
    starts_at: '2026-03-05T19:00:00Z',
    ends_at: '2026-03-05T21:00:00Z',
  };
  // Takes seconds before the start, so a negative number lies after it.
  const at = (seconds: number) => gameNightTexts(night, Date.parse(night.starts_at) - seconds * 1000)?.title;
  // Minutes are rounded before they are split into hours: 3599 s becomes 60 min and reads "1 h",
  // and 5376 s is 89.6 min, which reads "1 h 30 min".
  expect([30, 3599, 3660, 5376, 7200].map(at)).toEqual(
    ['1 min', '1 h', '1 h 1 min', '1 h 30 min', '2 h'].map((left) => `Game Night starts in ${left} (20:00 WAT)`),
  );
  // The start itself already counts as live, and the end, two hours later, as over.
  expect([at(0), at(-7200)]).toEqual(['Game Night is live until 22:00 WAT', undefined]);
  const bodyOf = (fields: object) => gameNightTexts({ ...night, ...fields }, 0)?.body;
  expect(bodyOf({ warmup: { mine: { rank: 3 } } })).toBe("Tonight's game is Sudoku. You placed 3 in the warm-up.");
  expect(bodyOf({ fee_tiers_down: 2 })).toBe('Paid Sudoku games started tonight take a lower fee.');
  expect([bodyOf({ tonight: false }), bodyOf({ featured_game_name: '' })]).toEqual([undefined, undefined]);
});
