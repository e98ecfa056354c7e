/*
 * Lets signed-in players list, count and mark the notifications in their own inbox. The routes all
 * reach it through `inbox`, which takes the player from the request, so no route accepts a player
 * id. What it returns is the stored array itself, so setting `is_read` on an entry is all the
 * saving there is.
 */
import type { FastifyInstance, FastifyRequest } from 'fastify';
import * as v from 'valibot';

import { NOTIFICATION_CATEGORIES, type AppNotification } from '../../../src/notifications/notificationTypes';
import { bodyOf, paramOf, queryOf } from '../../http/input';
import { pageBefore } from '../../http/paging';
import { Refusal } from '../../http/refusal';
import { signedIn } from '../../http/sessions';
import type { Service } from '../../service';
import { inboxOf } from './notify';

const filter = v.object({
  category: v.optional(v.picklist(NOTIFICATION_CATEGORIES)),
  unread: v.optional(v.picklist(['true', 'false'])),
});

export function inboxRoutes(api: FastifyInstance, service: Service): void {
  const inbox = (request: FastifyRequest) => inboxOf(service, signedIn(service, request).user.id);
  const unreadIn = (request: FastifyRequest) => inbox(request).filter((one) => !one.is_read);

  api.get('/v1/notifications', async (request): Promise<{ notifications: AppNotification[] }> => {
    const { category, unread } = queryOf(request, filter);
    // `unread` arrives as text: 'true' keeps entries whose `is_read` is false, 'false' keeps the
    // read ones, and leaving it out keeps both.
    const wanted = inbox(request).filter(
      (one) => (!category || one.category === category) && (!unread || one.is_read === (unread === 'false')),
    );
    return { notifications: pageBefore(request, wanted, 30) };
  });

  api.get('/v1/notifications/unread-count', async (request) => ({ unread_count: unreadIn(request).length }));

  api.patch('/v1/notifications/:id', async (request) => {
    const id = paramOf(request, 'id');
    const notification = inbox(request).find((one) => one.id === id);
    // Only the player's own inbox was searched, so another player's notification id ends here too.
    if (!notification) throw new Refusal(404, 'This notification was not found.');
    notification.is_read = bodyOf(request, v.object({ is_read: v.boolean() })).is_read;
    return {};
  });

  api.post('/v1/notifications/read-all', async (request) => {
    for (const notification of unreadIn(request)) notification.is_read = true;
    return {};
  });
}
