import type { FastifyInstance, FastifyRequest } from 'fastify';
import * as v from 'valibot';

import { namedPlayer, playerById } from '../../core/players';
import { bodyOf, paramOf } from '../../http/input';
import { Refusal } from '../../http/refusal';
import { DEMO_ACCOUNTS } from '../../seed/players';
import type { Service } from '../../service';
import { beginAttempt, finishAttempt } from '../play/attemptRules';
import { GAME_SLUGS, gameBySlug } from './games';
import { memberOf } from './groups';
import { tellRoom } from './notices';
import type { Group, Member } from './records';
import { stageGroup } from './seed';

const stagedGroup = v.object({
  slug: v.picklist(GAME_SLUGS),
  attempts: v.optional(v.number(), 3),
  emails: v.optional(v.array(v.string()), [DEMO_ACCOUNTS[0].email]),
});
const rivalSettings = v.object({ joining: v.optional(v.boolean()), strength_percent: v.optional(v.number()) });
const memberScore = v.object({ email: v.string(), score: v.number() });
const memberLabel = v.object({ email: v.string(), label: v.optional(v.string(), 'Score not counted') });

export function tournamentsControl(control: FastifyInstance, service: Service): void {
  /** A started group of any game, with these players and some rivals in it. */
  control.post('/groups', async (request) => {
    const { slug, attempts, emails } = bodyOf(request, stagedGroup);
    const players = emails.map((email) => namedPlayer(service, email));
    return { id: stageGroup(service, { game: gameBySlug(slug), attemptsEach: attempts, players }).id };
  });

  /** The attempts that people have made in a group, with the verdict on each. */
  control.get('/groups/:id/attempts', async (request) =>
    groupIn(service, request)
      .members.filter((member) => !playerById(service, member.playerId).isRival)
      .flatMap((member) => member.attempts.map((attempt) => ({ user_id: member.playerId, ...attempt.result }))),
  );

  /** Uses up one attempt of a member with this score, unplayed and unchecked. */
  control.post('/groups/:id/score', async (request) => {
    const { email, score } = bodyOf(request, memberScore);
    const group = groupIn(service, request);
    const member = memberIn(service, group, email);
    finishAttempt(service, group, member, beginAttempt(service, group, member), { score, checked: false });
    return { done: true };
  });

  /** Simulates a fair-play check that takes a member out of the ranking. */
  control.post('/groups/:id/disqualify', async (request) => {
    const { email, label } = bodyOf(request, memberLabel);
    const group = groupIn(service, request);
    memberIn(service, group, email).fairPlayLabel = label;
    tellRoom(service, group, 'group:state-changed');
    return { done: true };
  });

  /** Keeps rivals out of groups from now on, or makes them weaker or stronger. */
  control.post('/rivals', async (request) => {
    const { rivals } = service.world.tournaments;
    const { joining = rivals.joining, strength_percent = rivals.strengthPercent } = bodyOf(request, rivalSettings);
    Object.assign(rivals, { joining, strengthPercent: strength_percent });
    return { done: true };
  });
}

function groupIn(service: Service, request: FastifyRequest): Group {
  const group = service.world.tournaments.groups.get(paramOf(request, 'id'));
  if (!group) throw new Refusal(404, 'There is no such group.');
  return group;
}

function memberIn(service: Service, group: Group, email: string): Member {
  const member = memberOf(group, namedPlayer(service, email).user.id);
  if (!member) throw new Refusal(404, `${email} is not in this group.`);
  return member;
}
