import { expect, test } from './journey';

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
