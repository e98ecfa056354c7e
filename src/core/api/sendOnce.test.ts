import { followSession } from '@/core/auth/sessionEpoch';

import { createSendOnce } from './sendOnce';

/** Each step is "signature:outcome", or "renew", or "sign-in"; the result lists the id that each request carried. */
test.each([
  ['acceptance frees the id', false, 'a:accepted a:accepted', '1 2'],
  ['a refusal frees the id', false, 'a:refused a:accepted', '1 2'],
  ['a lost answer keeps it', false, 'a:unknown a:accepted a:accepted', '1 1 2'],
  ['a refused retry says nothing of the lost try', false, 'a:unknown a:refused renew a:accepted', '1 1 1'],
  ['another request in between does not free it', false, 'a:unknown b:accepted a:accepted', '1 2 1'],
  ['the next player starts afresh', false, 'a:unknown sign-in a:accepted', '1 2'],
  ['kept after a refusal, until renewed', true, 'a:refused a:refused renew a:refused', '1 1 2'],
  ['kept after a refusal, until the request changes', true, 'a:refused b:refused a:refused', '1 2 3'],
])('%s', async (_, keepAfterRefusal, steps, expected) => {
  let count = 0;
  const once = createSendOnce(() => String((count += 1)), { keepAfterRefusal });
  const ids: string[] = [];
  for (const [name = '', outcome] of steps.split(' ').map((step) => step.split(':'))) {
    const request = async (id: string) => {
      ids.push(id);
      if (outcome !== 'accepted') throw { outcome };
    };
    if (name === 'renew') once.renew();
    else if (name === 'sign-in') followSession({ isLoggedIn: true, user: { id: 'ben' } });
    else await once.send(name, request).catch(() => {});
  }
  expect(ids.join(' ')).toBe(expected);
});
