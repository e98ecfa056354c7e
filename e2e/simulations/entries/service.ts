/*
 * Runs the service's own tournament and group routes on a world in memory, so that a simulated app
 * is answered by the real entry rules. `answer` passes a call to those routes and tells `onJoin`
 * of each join that went through, while `inviteTo` and `play` change the same world directly,
 * without a call. All of them share one `service`, whose clock follows the simulation's time. Due
 * jobs run before a call is answered and before a play begins, so both see the groups as they
 * stand by then.
 */
import { beginAttempt, finishAttempt } from '../../../service/areas/play/attemptRules';
import { groupsOf, memberOf } from '../../../service/areas/tournaments/groups';
import { joinTournament } from '../../../service/areas/tournaments/join';
import { startGroup } from '../../../service/areas/tournaments/lifecycle';
import { offerById } from '../../../service/areas/tournaments/offers';
import type { Group } from '../../../service/areas/tournaments/records';
import { topUpFor } from '../../../service/areas/tournaments/rivals';
import { groupRoutes, tournamentRoutes } from '../../../service/areas/tournaments/routes';
import { createClock } from '../../../service/core/clock';
import { playerById, rivalsOf } from '../../../service/core/players';
import { runDueJobs } from '../../../service/core/timeline';
import { fundPlayers } from '../../../service/seed/balances';
import type { Service } from '../../../service/service';
import { emptyWorld } from '../../../service/world';
import { callRoutes } from '../callRoutes';
import type { Call, Reply } from '../line';
import type { Order } from '../simulate';

/** The local service's own rules for entering. */
export function createEntriesService({ time }: Order, onJoin: (call: Call, group: Group, isPaid: boolean) => void) {
  const service: Service = {
    sockets: undefined as never,
    clock: createClock(time.now),
    areas: [],
    mail: () => {},
    world: emptyWorld(time.now()),
  };
  fundPlayers(service);
  const ask = callRoutes(service, [tournamentRoutes, groupRoutes]);
  const { groups } = service.world.tournaments;

  return {
    group: (id: string) => groups.get(id),
    async answer(call: Call): Promise<Reply> {
      runDueJobs(service);
      // The player's id serves as the token.
      const playerId = (call.headers.Authorization ?? '').replace('Bearer ', '');
      // Counted before the routes run, because the join itself adds the group. Going from 2 groups
      // to 3 tells `onJoin` that it was paid; a repeated join that leads to a group the player is
      // already in stays at 2 and counts as unpaid.
      const before = groupsOf(service, playerId).length;
      const reply = await ask(playerId, call.method, call.path, call.body);
      const { data } = reply.body as { readonly data?: { readonly group_id?: string } };
      // The path alone proves no join: the reply must also name a group that this world holds, so
      // a refused join isn't reported.
      const joined = call.path.endsWith('/join') && groups.get(data?.group_id ?? '');
      if (joined) onJoin(call, joined, groupsOf(service, playerId).length > before);
      return reply;
    },
    /** A friend hosts a private group and tells the player its code. */
    inviteTo(offerId: string, slug: string): Group {
      const [offer, [friend]] = [offerById(offerId), rivalsOf(service)];
      if (!friend) throw new Error('Nobody is there to invite the player.');
      topUpFor(service, friend, offer);
      return joinTournament(service, friend, offer, { create_mode: 'private', game_id: `game-${slug}` });
    },
    /** A friend joins where a second player is missing, and the player uses up one attempt. */
    play(playerId: string, group: Group): void {
      runDueJobs(service);
      const player = playerById(service, playerId);
      const [friend] = rivalsOf(service).filter((rival) => !memberOf(group, rival.user.id));
      if (group.status === 'FILLING' && friend && group.members.length < 2) {
        topUpFor(service, friend, group.offer);
        joinTournament(service, friend, group.offer, { invite_code: group.inviteCode });
      }
      // The status is read again after the friend's join, so a group that is no longer filling
      // isn't started here.
      if (group.status === 'FILLING') startGroup(service, group, player.user.id);
      const member = memberOf(group, player.user.id);
      // With two attempts each, a third play ends here and changes nothing.
      if (group.status !== 'STARTED' || !member || member.attempts.length >= group.attemptsEach) return;
      finishAttempt(service, group, member, beginAttempt(service, group, member), { score: 400, checked: false });
    },
  };
}
