import { createHash, randomBytes } from 'node:crypto';

import type { FastifyInstance } from 'fastify';
import * as v from 'valibot';

import { NOTIFICATION_CATEGORIES, SOURCE_KINDS } from '../../../src/notifications/notificationTypes';
import { updateOffer, whatsNewNote } from '../../../src/notifications/updates/releaseTypes';
import { namedPlayer } from '../../core/players';
import { bodyOf, queryOf, textOrEmpty } from '../../http/input';
import type { Service } from '../../service';
import { notify } from './notify';
import { prefsOf } from './prefs';
import type { ReleaseFile } from './records';

const notice = v.object({
  email: v.string(),
  category: v.picklist(NOTIFICATION_CATEGORIES),
  kind: v.string(),
  title: v.string(),
  body: textOrEmpty,
  deep_link: v.optional(v.string()),
  source_kind: v.optional(v.picklist(SOURCE_KINDS)),
  source_id: v.optional(v.string()),
});

const fileTerms = v.object({
  version_code: v.optional(v.number(), 2),
  size_bytes: v.optional(v.pipe(v.number(), v.integer(), v.minValue(1), v.maxValue(2 ** 27)), 2 ** 21),
  damaged: v.optional(v.boolean(), false),
  cut_after_bytes: v.optional(v.number()),
});

const player = v.object({ email: v.string() });

export function notificationsControl(control: FastifyInstance, service: Service): void {
  /** Notifies the player with this `email`, as another area would. */
  control.post('/notifications', async (request) => {
    const { email, ...rest } = bodyOf(request, notice);
    notify(service, namedPlayer(service, email).user.id, rest);
    return { done: true };
  });

  /** What would have been pushed to `?email=`, oldest first. */
  control.get('/notifications/pushes', async (request) => {
    const { email } = queryOf(request, player);
    return service.world.notifications.pushes.filter((push) => push.email === email);
  });

  control.get('/notifications/prefs', async (request) =>
    prefsOf(service, namedPlayer(service, queryOf(request, player).email).user.id),
  );

  /** Publishes a release note: {release_key, channel, version, title, items}. */
  control.post('/releases/notes', async (request) => {
    service.world.notifications.notes.unshift(bodyOf(request, whatsNewNote));
    return { done: true };
  });

  /**
   * Offers a newer version: {version, title, items, route, update_url, mandatory}. The route "direct_apk" comes with a
   * file of random bytes, which may be `damaged` or lose its first connection (`cut_after_bytes`).
   */
  control.post('/releases/offer', async (request) => {
    const offer = bodyOf(request, updateOffer);
    const file = offer.route === 'direct_apk' ? newFile(bodyOf(request, fileTerms)) : null;
    service.world.notifications.release = { offer, file };
    return { done: true };
  });
}

function newFile(terms: v.InferOutput<typeof fileTerms>): ReleaseFile {
  const bytes = randomBytes(terms.size_bytes);
  const md5 = createHash('md5').update(bytes).digest('hex');
  if (terms.damaged) bytes.writeUInt8(bytes.readUInt8(0) ^ 1, 0);
  const versionCode = terms.version_code;
  return { name: `brevanto-${versionCode}.apk`, bytes, md5, versionCode, cutAfter: terms.cut_after_bytes };
}
