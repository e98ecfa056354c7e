/*
 * Stores the notification preferences of players and decides from them whether a notice may be
 * pushed. `prefsOf` hands out the one stored record for a player, and the routes change that
 * record in place, so `notify` sees a change with its next notice. `notify` asks `allowsPush` only
 * after filing the notice, so these switches hold back pushes and not inbox entries.
 */
import type { FastifyInstance, FastifyRequest } from 'fastify';
import * as v from 'valibot';

import { SOURCE_KINDS, sourceKey, type NotificationPrefs } from '../../../src/notifications/notificationTypes';
import { homeCurrency, playerById } from '../../core/players';
import { bodyOf, filledText } from '../../http/input';
import { signedIn } from '../../http/sessions';
import type { Service } from '../../service';
import type { Notice } from './notify';

const minute = v.pipe(v.number(), v.integer(), v.minValue(0), v.maxValue(1439));
const switches = v.record(v.string(), v.boolean());
const changes = v.partial(
  v.object({
    push_enabled: v.boolean(),
    category_enabled: switches,
    kind_disabled: switches,
    email_marketing_enabled: v.boolean(),
    quiet_hours_enabled: v.boolean(),
    quiet_hours_start_minute: minute,
    quiet_hours_end_minute: minute,
  }),
);
const source = v.object({ source_kind: v.picklist(SOURCE_KINDS), source_id: filledText });

export function prefsRoutes(api: FastifyInstance, service: Service): void {
  const playerOf = (request: FastifyRequest) => signedIn(service, request).user.id;

  api.get('/v1/notifications/prefs', async (request) => ({ prefs: prefsOf(service, playerOf(request)) }));

  api.patch('/v1/notifications/prefs', async (request) => {
    // The merge is shallow: a sent `category_enabled` replaces the whole map. After {social:
    // false} the engagement entry is gone, which `allowsPush` reads as switched on.
    const prefs = Object.assign(prefsOf(service, playerOf(request)), bodyOf(request, changes));
    // Must follow the merge, which may have dropped this entry or set it to false.
    prefs.category_enabled.transactional = true;
    return { prefs };
  });

  for (const action of ['mute', 'unmute']) {
    api.post(`/v1/notifications/prefs/${action}`, async (request) => {
      const prefs = prefsOf(service, playerOf(request));
      const key = sourceKey(bodyOf(request, source));
      // Removing the key first keeps it unique when a source is muted twice, and makes unmuting an
      // unmuted source harmless.
      prefs.muted_sources = prefs.muted_sources.filter((muted) => muted !== key);
      if (action === 'mute') prefs.muted_sources.push(key);
      return { prefs };
    });
  }
}

export function prefsOf(service: Service, playerId: string): NotificationPrefs {
  const all = service.world.notifications.prefs;
  const prefs = all.get(playerId) ?? {
    push_enabled: true,
    category_enabled: { transactional: true, social: true, engagement: true },
    kind_disabled: {},
    email_marketing_enabled: true,
    quiet_hours_enabled: false,
    quiet_hours_start_minute: 22 * 60,
    quiet_hours_end_minute: 7 * 60,
    quiet_hours_timezone: homeCurrency(playerById(service, playerId)) === 'GHS' ? 'Africa/Accra' : 'Africa/Lagos',
    muted_sources: [],
  };
  // Defaults are stored on first reading, since callers change the returned object and would
  // otherwise lose their changes.
  all.set(playerId, prefs);
  return prefs;
}

/** What concerns money always goes out. The rest obeys every switch, the muted sources and the quiet hours. */
export function allowsPush(prefs: NotificationPrefs, notice: Notice, now: number): boolean {
  const { category, kind, source_kind, source_id } = notice;
  if (category === 'transactional') return true;
  if (!prefs.push_enabled || prefs.category_enabled[category] === false || prefs.kind_disabled[kind]) return false;
  if (source_kind && source_id && prefs.muted_sources.includes(sourceKey({ source_kind, source_id }))) return false;
  return !(prefs.quiet_hours_enabled && isInQuietWindow(prefs, now));
}

function isInQuietWindow(prefs: NotificationPrefs, now: number): boolean {
  const { quiet_hours_start_minute: start, quiet_hours_end_minute: end, quiet_hours_timezone: timeZone } = prefs;
  // The en-GB format counts 24 hours, so "23:30:00" gives 23 and 30, and the seconds are dropped.
  const [hours = 0, minutes = 0] = new Date(now).toLocaleTimeString('en-GB', { timeZone }).split(':').map(Number);
  const minute = hours * 60 + minutes;
  // The end minute is outside the window. With 1320 to 420, past midnight, 1410 and 300 are quiet
  // and 720 is not. An equal start and end make the whole day quiet.
  return start < end ? minute >= start && minute < end : minute >= start || minute < end;
}
