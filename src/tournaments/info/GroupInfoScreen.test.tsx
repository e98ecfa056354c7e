/*
 * Renders the group screen against a faked snapshot of two members and checks the member rows, the
 * profile sheet, the invite code and the empty id.
 */
import { fireEvent, screen, within } from '@testing-library/react-native';

import { renderScreen } from '@/kit/testing/renderScreen';

import { GroupInfoScreen } from './GroupInfoScreen';

const GROUP = { _id: 'g', status: 'FILLING', host_user_id: 'ada', invite_code: 'K7Q2' };
/**
 * The second member has no username, so the screen must build a name from the first six characters
 * of the id: "User a3f9c1".
 */
const members = [
  { _id: '1', user_id: 'ada', username: 'ada' },
  { _id: '2', user_id: 'a3f9c1e2' },
];
const open = (group: object) =>
  renderScreen(<GroupInfoScreen groupId="g" />, { routes: { 'GET /v1/groups/g': { group, members } } });

test('marks the host and the player, and opens the profile of a member without a name', async () => {
  const app = await open(GROUP);
  const mine = within(screen.getByRole('button', { name: 'View ada' }));
  expect(mine.getByText('ada (You)')).toBeOnTheScreen();
  expect(mine.getByText('Host')).toBeOnTheScreen();
  await app.after(() => fireEvent.press(screen.getByRole('button', { name: 'View member' })));
  // Two matches are expected: the row behind and the profile that the press opened.
  expect(screen.getAllByText(/^User a3f9c1/)).toHaveLength(2);
});

test.each([true, false])('the invite code shows only for a private group (%s)', async (is_private) => {
  // The group has an invite code in both runs, so is_private alone decides whether it shows.
  await open({ ...GROUP, is_private });
  expect(screen.queryByText('Invite code: K7Q2') !== null).toBe(is_private);
});

// No route is faked here, since an empty id must not send a request.
test('an empty id says so instead of loading for ever', async () => {
  await renderScreen(<GroupInfoScreen groupId="" />);
  expect(screen.getByText('Missing group id')).toBeOnTheScreen();
  expect(screen.queryByRole('progressbar')).toBeNull();
});
