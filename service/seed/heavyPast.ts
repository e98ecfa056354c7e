import { DAY_MS, MINUTE_MS } from '../../src/core/time/durations';
import { openConversation } from '../areas/messaging/conversations';
import { storeMessage } from '../areas/messaging/messages';
import { gameBySlug } from '../areas/tournaments/games';
import { quickOffers } from '../areas/tournaments/offers';
import { gamesOn } from '../areas/tournaments/programme';
import { playOnce, stageGroup } from '../areas/tournaments/seed';
import { pastOf, seedFinished } from '../areas/wallet/seedWalletPast';
import { namedPlayer } from '../core/players';
import { runDueJobs, schedule } from '../core/timeline';
import type { Service } from '../service';
import { DEMO_ACCOUNTS, newPlayer, type Player, seededId } from './players';

const HEAVY = {
  /** How many more players there are, all in the Nigerian community. */
  crowd: 5000,
  daysOfPlay: 730,
  directChats: 300,
  messagesInEach: 30,
  /** In the one chat that has a long past. */
  longThread: 2000,
  /** The sizes of running groups, whose ids are "group-of-" and the size. */
  standings: [100, 500, 5000],
} as const;

/**
 * What the first demo player sees after two years in a large community. It runs before the ordinary seed, which adds
 * the last days.
 */
export function seedHeavyPast(service: Service): void {
  const now = service.clock.now();
  const [{ email }] = DEMO_ACCOUNTS;
  const player = namedPlayer(service, email);
  const crowd = addCrowd(service.world.players, now);

  for (let daysAgo = HEAVY.daysOfPlay; daysAgo > 7; daysAgo -= 1) {
    const at = now - daysAgo * DAY_MS;
    const offer = quickOffers('NGN')[daysAgo % 3];
    const choice = { game_id: gamesOn(at)[daysAgo % 3]?.id };
    if (offer) schedule(service, at, () => playOnce(service, player, offer, choice));
  }
  for (let days = HEAVY.daysOfPlay; days > 30; days -= 30)
    service.clock.at(now - days * DAY_MS, () => seedFinished(pastOf(service, player)));
  runDueJobs(service);

  chats(service, player, crowd, now);
  for (const size of HEAVY.standings) {
    const terms = { id: `group-of-${size}`, game: gameBySlug('2048'), attemptsEach: 1 };
    service.clock.at(now - 40 * MINUTE_MS, () =>
      stageGroup(service, { ...terms, players: [player], rivals: size - 1 }),
    );
  }
  runDueJobs(service);
}

/** Adds rivals, whom the service plays itself. */
function addCrowd(players: Map<string, Player>, now: number): Player[] {
  const names = [...players.values()].map(({ user }) => user);
  const crowd = Array.from({ length: HEAVY.crowd }, (_, index) => {
    const number = names.length + index + 1;
    const player = newPlayer({
      id: seededId(number),
      email: `player${number}@brevanto.test`,
      firstName: names[index % names.length]?.first_name ?? '',
      lastName: names[Math.floor(index / names.length) % names.length]?.last_name ?? '',
      phone: `+23490${String(number).padStart(8, '0')}`,
      countryCode: 'NG',
      dateOfBirth: '1995-04-15',
      now: now - HEAVY.daysOfPlay * DAY_MS,
    });
    player.user.username = `player_${number}`;
    player.isRival = true;
    return player;
  });
  for (const player of crowd) players.set(player.user.id, player);
  return crowd;
}

/** Direct chats with the first of the crowd, one of them with a long past. */
function chats(service: Service, player: Player, crowd: readonly Player[], now: number): void {
  crowd.slice(0, HEAVY.directChats).forEach((friend, index) => {
    const pair = [player, friend];
    const from = now - (HEAVY.directChats - index) * DAY_MS;
    const { thread } = service.clock.at(from, () =>
      openConversation(
        service,
        { type: 'direct', id: `direct-${index + 1}` },
        pair.map(({ user }) => user.id),
      ),
    );
    const count = index === 0 ? HEAVY.longThread : HEAVY.messagesInEach;
    for (let turn = 0; turn < count; turn += 1) {
      const author = pair[turn % 2] ?? player;
      service.clock.at(from + turn * MINUTE_MS, () =>
        storeMessage(service, thread, author, { message: `Line ${turn + 1} of our chat.` }),
      );
    }
  });
}
