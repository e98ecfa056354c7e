import type { Page } from '@playwright/test';

import { field, press, shown } from './support/find';
import { expect, test } from './support/journey';
import type { ServiceControl } from './support/serviceControl';
import { startSignedIn } from './support/startSignedIn';

type Case = {
  readonly title: string;
  readonly email?: string;
  readonly route: string;
  /** Everything up to the press that sends the request. */
  readonly prepare?: (page: Page, service: ServiceControl) => Promise<unknown>;
  readonly send: string | RegExp;
  readonly role?: 'switch';
  readonly request: readonly [method: string, path: string];
  /** What the screen says, or where it leads, although the answer never came. */
  readonly says?: string | RegExp;
  readonly leadsTo?: string | RegExp;
};

/**
 * Requests that the service carried out and whose answer was lost. Each screen must end on what the service holds, and
 * never say that it failed. Payments, scores, chats and security have journeys of their own.
 */
const CASES: readonly Case[] = [
  {
    title: 'going Elite',
    route: '/user/account/elite',
    prepare: (page) => page.getByRole('checkbox').click(),
    send: 'Go Elite',
    request: ['POST', '/v1/elite/opt-in'],
    says: /You're now an Elite player/,
  },
  {
    title: 'a date of birth',
    email: 'nneka@brevanto.test',
    route: '/user/account/date-of-birth',
    async prepare(page) {
      await press(page, /Date of Birth/);
      for (const part of ['12', 'April', '1995']) await page.getByRole('radio', { name: part, exact: true }).click();
      await press(page, 'Confirm');
    },
    send: 'Save and continue',
    request: ['POST', '/v1/me/date-of-birth'],
    leadsTo: '/user/account',
  },
  {
    title: 'a new name',
    route: '/user/account/edit',
    prepare: (page) => field(page, 'First name').fill('Adaeze'),
    send: 'Save changes',
    request: ['PATCH', '/v1/me'],
    leadsTo: '/user/account',
  },
  {
    title: 'a reminder',
    route: '/user/schedule',
    send: /^Remind me on/,
    role: 'switch',
    request: ['POST', '/v1/schedule/remind'],
    says: 'Reminder set · 7:45 pm',
  },
];

for (const { title, email, route, prepare, send, role = 'button', request, says, leadsTo } of CASES) {
  test(`a lost answer: ${title}`, async ({ page, service }) => {
    await startSignedIn(page, service, email);
    await page.goto(route);
    await prepare?.(page, service);
    await service.next({ method: request[0], path: request[1], lost: 'answer' });
    await page.getByRole(role, { name: send }).last().click();
    if (leadsTo) await expect(page).toHaveURL(leadsTo);
    if (says) await expect(shown(page, says).first()).toBeVisible();
    await expect(page.getByText(/Couldn't|Could not|went wrong/).filter({ visible: true })).toHaveCount(0);
    const sent = (await service.requests(request[1])).filter(({ method }) => method === request[0]);
    expect(sent).toHaveLength(1);
  });
}
