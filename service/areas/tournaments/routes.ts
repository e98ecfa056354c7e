/*
 * Registers the HTTP endpoints for listing, viewing and joining tournaments, and for finding,
 * viewing and starting their groups. Handlers read the request, then leave the work to the join,
 * lifecycle and view functions, which share their state through `service`. Joining asks for a
 * signed-in player, while the other routes work from a viewer. The rules for starting a group by
 * hand are checked here, before startGroup is called.
 */
import type { FastifyInstance } from 'fastify';
import * as v from 'valibot';

import type { JoinAnswer } from '../../../src/tournaments/tournamentTypes';
import { bodyOf, paramOf, queryOf } from '../../http/input';
import { Refusal } from '../../http/refusal';
import { signedIn } from '../../http/sessions';
import type { Service } from '../../service';
import { groupByCode, visibleGroup } from './groups';
import { groupSnapshot, inviteSummary } from './groupView';
import { joinChoice, joinTournament } from './join';
import { startGroup } from './lifecycle';
import { offerById, OFFERS, TERMS } from './offers';
import { myGroupRows, openBoardRows, openGroupRows } from './rowViews';
import { tournamentView } from './tournamentView';
import { viewerOf } from './viewer';

/**
 * Each name is both a query parameter and a field of the tournament view, so a new filter needs a
 * field of the same name there.
 */
const FILTERS = ['scope', 'tier', 'currency', 'country_code'] as const;
/**
 * Upper-casing lets `tier=bronze` match 'BRONZE'. It also means that a field can be filtered on
 * only if its values are in upper case.
 */
const filterQuery = v.object(v.entriesFromList(FILTERS, v.optional(v.pipe(v.string(), v.toUpperCase()))));
const inviteQuery = v.object({ invite_code: v.optional(v.string()) });

export function tournamentRoutes(api: FastifyInstance, service: Service): void {
  api.get('/v1/tournaments', async (request) => {
    const { origin } = viewerOf(service, request);
    const wanted = queryOf(request, filterQuery);
    const tournaments = OFFERS.map((offer) => tournamentView(service, origin, offer));
    // A tournament has to match every filter that is given; a missing or empty one lets everything
    // through.
    return {
      tournaments: tournaments.filter((one) => FILTERS.every((name) => !wanted[name] || wanted[name] === one[name])),
    };
  });

  api.get('/v1/tournaments/:id', async (request) => {
    const { origin } = viewerOf(service, request);
    const offer = offerById(paramOf(request, 'id'));
    const { invite_code } = queryOf(request, inviteQuery);
    const invited = invite_code ? groupByCode(service, invite_code) : undefined;
    // Offers are compared by identity, which works as long as a group holds the very object from
    // OFFERS. A code for another tournament's group is ignored, and the plain view is returned.
    return { tournament: tournamentView(service, origin, offer, invited?.offer === offer ? invited : undefined) };
  });

  api.post('/v1/tournaments/:id/join', async (request): Promise<JoinAnswer> => {
    const player = signedIn(service, request);
    const offer = offerById(paramOf(request, 'id'));
    return { group_id: joinTournament(service, player, offer, bodyOf(request, joinChoice)).id };
  });

  api.get('/v1/tournaments/:id/open-groups', async (request) => {
    const rows = openGroupRows(service, viewerOf(service, request));
    // The lookup makes an unknown id a 404, where the filter alone would answer with an empty
    // list.
    const { id } = offerById(paramOf(request, 'id'));
    return { groups: rows.filter((row) => row.tournament_id === id && row.kind === 'hosted') };
  });
}

export function groupRoutes(api: FastifyInstance, service: Service): void {
  api.get('/v1/groups/open', async (request) => {
    const viewer = viewerOf(service, request);
    return { groups: openGroupRows(service, viewer), leaderboards: openBoardRows(service, viewer) };
  });

  api.get('/v1/me/groups', async (request) => ({ groups: myGroupRows(service, viewerOf(service, request)) }));

  api.get('/v1/groups/by-invite-code/:code', async (request) =>
    inviteSummary(service, viewerOf(service, request), groupByCode(service, paramOf(request, 'code'))),
  );

  api.get('/v1/groups/:groupId', async (request) => {
    const viewer = viewerOf(service, request);
    return groupSnapshot(service, viewer, visibleGroup(service, paramOf(request, 'groupId'), viewer.playerId));
  });

  api.post('/v1/groups/:groupId/start', async (request) => {
    const { playerId } = viewerOf(service, request);
    const group = visibleGroup(service, paramOf(request, 'groupId'), playerId);
    if (group.hostId !== playerId) throw new Refusal(403, 'Only the host can start this game.');
    // Only a group that is still filling gets started: with one member it is refused, with two it
    // goes ahead even if seats are free.
    if (group.status === 'FILLING') {
      if (group.members.length < TERMS.minimumPlayers)
        throw new Refusal(409, `This game needs at least ${TERMS.minimumPlayers} players to start.`);
      // The check below reads `status` again from this same object, so startGroup has to change it
      // in place; a group left at FILLING would be refused as over.
      startGroup(service, group, playerId);
    }
    // A start that is repeated, or that comes just after the group has filled, is no failure.
    if (group.status !== 'STARTED') throw new Refusal(409, 'This game is over.');
    return { status: group.status };
  });
}
