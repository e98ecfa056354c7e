import { poursFor, tubesOf } from '../players/waterSort';
import { expect, test } from './journey';
import type { Phone } from './phone';

// What a player does while the script is busy is handed over in one task, without a render between the events.

test('what is chosen just before "Confirm join" is what the player pays for', async ({ phone, service }) => {
  await phone.signIn();
  await phone.open('/user/tournaments/host');
  await phone.press('Sudoku');
  await phone.press(/^₦100 entry/);
  await phone.press(/^Host Sudoku/);
  await phone.together('Fewer seats', 'Fewer seats', 'Private group', 'Confirm join');
  await phone.see('Invite friends');
  const joins = (await service.requests()).filter(({ path }) => path.endsWith('/join'));
  expect(joins).toEqual([
    expect.objectContaining({ body: expect.objectContaining({ create_mode: 'private', group_size: 4 }) }),
  ]);
});

test('a message goes out with the letter that was typed just before Send', async ({ phone }) => {
  await phone.signIn();
  await phone.open('/user/messages');
  await phone.press('Open conversation with Saturday squad');
  await phone.type(['Message', 'See you at 1']);
  await phone.together(['Message', 'See you at 10'], 'Send');
  await phone.see('See you at 10');
  expect(await phone.valueOf('Message')).toBe('');
});

test('in a game, a quick second tap works with what the first one did', async ({ phone }) => {
  await phone.signIn();
  await practise(phone, 'water-sort');
  const tubes = () => tubesOf(phone.names().filter((name) => /^Tube \d/.test(name)));
  const before = tubes();
  const [pour = { from: 0, to: 0 }] = poursFor(before);
  await phone.together(new RegExp(`^Tube ${pour.from + 1}\\b`), new RegExp(`^Tube ${pour.to + 1}\\b`));
  await phone.wait(1000);
  expect(tubes()).not.toEqual(before);
  // A second exit would lead on to Home.
  await phone.together('Exit game', 'Exit game');
  await phone.see('Play practice');

  await practise(phone, 'sudoku');
  await phone.press('Skip');
  await phone.together('Hint, 4 left', 'Hint, 4 left');
  expect(phone.names()).toContain('Hint, 3 left');
});

async function practise(phone: Phone, slug: string): Promise<void> {
  await phone.open(`/user/games/info?slug=${slug}`);
  await phone.press('Play practice');
  await phone.see('PRACTICE');
  await phone.wait(6000);
}
