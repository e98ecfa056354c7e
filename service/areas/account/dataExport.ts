/*
 * Builds a copy of a player's records on request and hands it out through a link with a secret in
 * it. One file per player is kept in the world, with the time it was built and whether it was
 * fetched. Those two decide what a new request gets: the same link, a refusal, or a new file. The
 * link lasts three days and the wait between files seven, both counted from the time of building.
 */
import { randomBytes } from 'node:crypto';

import type { FastifyInstance } from 'fastify';

import type { DataExportStatus } from '../../../src/account/accountExtrasTypes';
import { DAY_MS } from '../../../src/core/time/durations';
import { isoTime } from '../../core/clock';
import { balanceOf, currenciesUsedBy, rowsOf } from '../../core/ledger';
import { paramOf } from '../../http/input';
import { originOf } from '../../http/origin';
import { Refusal } from '../../http/refusal';
import { signedIn } from '../../http/sessions';
import type { Player } from '../../seed/players';
import type { Service } from '../../service';
import { inboxOf } from '../notifications/notify';
import { bestScore, groupsOf } from '../tournaments/groups';
import { ticketsOf } from './support/tickets';

const WAIT_DAYS = 7;
const LINK_LIFE_MS = 3 * DAY_MS;

export function exportRoutes(api: FastifyInstance, service: Service): void {
  api.get('/v1/me/data-export', async (request) => statusOf(service, signedIn(service, request)));

  api.post('/v1/me/data-export', async (request) => {
    const player = signedIn(service, request);
    // The address is put together for each request from its origin, and only the secret is stored.
    const linkTo = (secret: string) => ({ url: `${originOf(request)}/exports/${secret}` });
    const last = service.world.account.exports.get(player.user.id);
    // Asking again, as after a lost answer, gives the link of the file that is still waiting.
    if (last && !last.isDownloaded && service.clock.now() < last.builtAt + LINK_LIFE_MS) return linkTo(last.secret);
    // Reached only when no unfetched file is waiting, so a player who lost the link is not turned
    // away by the weekly wait.
    if (!statusOf(service, player).can_export) throw new Refusal(409, 'You asked for a copy recently.');
    // 32 random bytes give 43 characters that can stand in a path as they are.
    const secret = randomBytes(32).toString('base64url');
    // The records are written out now, so the file shows the moment of the request and not that of
    // the download.
    const text = JSON.stringify(recordsOf(service, player), null, 2);
    // Replaces the player's earlier file, whose link then finds nothing.
    service.world.account.exports.set(player.user.id, { secret, builtAt: service.clock.now(), text });
    return linkTo(secret);
  });
}

/** The file opens in a browser that has no session, so its address is its only lock. */
export function exportFiles(http: FastifyInstance, service: Service): void {
  http.get('/exports/:secret', async (request, reply) => {
    // The files are kept by player id, so the secret has to be searched for among them.
    const file = [...service.world.account.exports.values()].find(
      ({ secret }) => secret === paramOf(request, 'secret'),
    );
    // An unknown secret and an expired one get the same answer.
    if (!file || service.clock.now() >= file.builtAt + LINK_LIFE_MS)
      return reply.status(404).send('This link has expired.');
    // The link goes on working until it expires. The mark only ends the handing out of the same
    // link to a new request.
    file.isDownloaded = true;
    return reply
      .type('application/json')
      .headers({ 'content-disposition': 'attachment; filename="brevanto-data.json"', 'cache-control': 'no-store' })
      .send(file.text);
  });
}

function statusOf(service: Service, { user }: Player): DataExportStatus {
  // Without an earlier file the time since then is infinite, so the days come out as 0 and an
  // export is allowed.
  const builtAt = service.world.account.exports.get(user.id)?.builtAt ?? -Infinity;
  // Part of a day counts as a whole one: after 6.5 days the answer is still 1, and it becomes 0 at
  // exactly 7.
  const days_until_next = Math.max(0, Math.ceil(WAIT_DAYS - (service.clock.now() - builtAt) / DAY_MS));
  return { can_export: days_until_next === 0, days_until_next };
}

/**
 * Starts from the user and not the whole player, because the password hash is a field of the
 * player itself. From shared things such as games, chat and sessions, only the entries with this
 * player's id are taken.
 */
function recordsOf(service: Service, { user, kycStatus }: Player) {
  const { id } = user;
  const { account, messaging, sessions, wallet } = service.world;
  return {
    note: 'Amounts are in minor units: kobo, pesewas or cents.',
    account: { ...user, kyc_status: kycStatus, identity_document: account.submissions.get(id)?.details },
    wallets: currenciesUsedBy(service, id).map((currency) => ({
      currency,
      cash: balanceOf(service, `cash:${id}`, currency),
      bonus: balanceOf(service, `bonus:${id}`, currency),
    })),
    payout_accounts: wallet.payoutAccounts.get(id) ?? [],
    transactions: rowsOf(service, id).map(({ steps: _steps, playerId: _playerId, createdAt, ...row }) => ({
      ...row,
      created: isoTime(createdAt),
    })),
    tournaments: groupsOf(service, id).flatMap(({ offer, game, members }) =>
      members
        .filter((member) => member.playerId === id)
        .map((member) => ({
          name: offer.name,
          game: game.name,
          joined: isoTime(member.joinedAt),
          best_score: bestScore(member),
          rank: member.result?.rank,
          prize: member.result?.paid,
          currency: member.payment.currency,
        })),
    ),
    support_tickets: ticketsOf(service, id).map(({ record, messages }) => ({ ...record, messages })),
    chat_messages: [...messaging.messages.values()]
      .filter((message) => message.authorId === id && !message.isDeleted)
      .map(({ text, attachments, createdAt }) => ({ text, attachments, created: isoTime(createdAt) })),
    sign_ins: [...sessions.values()]
      .filter((session) => session.playerId === id)
      .map(({ device, startedAt }) => ({ platform: device.platform, address: device.address, at: isoTime(startedAt) })),
    notifications: inboxOf(service, id).map(({ title, body, created }) => ({ title, body, created })),
  };
}
