import { AsyncLocalStorage } from 'node:async_hooks';

import { type AxiosAdapter, isAxiosError } from 'axios';
import { act } from 'react-test-renderer';

import { HOUR_MS, MINUTE_MS, SECOND_MS } from '@/core/time/durations';
import type { DetailRoute } from '@/tournaments/detail/detailRoute';
import { ANY_TODAY_GAME } from '@/tournaments/gameAvailability';
import { entryOffer } from '@/tournaments/join/entryOffer';
import { priceEntry } from '@/tournaments/join/entryPricing';
import type { Entry } from '@/tournaments/join/useJoinFlow';
import { aTournament } from '@/tournaments/testRecords';

import { GAMES } from '../../../service/areas/tournaments/games';
import type { Group } from '../../../service/areas/tournaments/records';
import { seededId } from '../../../service/seed/players';
import { GOOD } from '../line';
import { createPhone, loadAnew } from '../phone';
import { type Order, simulate } from '../simulate';
import type { App } from './app';
import { type Ask, createEntryBooks, type Press } from './books';
import { createEntriesService } from './service';

const [ADA, SADE] = [seededId(1), seededId(3)];
const PRICES = ['quick-ngn-10000', 'quick-ngn-10000', 'quick-ngn-20000'] as const;
/** The first two are among the day's quick games; an empty one stands for any of those. */
const SLUGS = ['2048', '2048', 'water-sort', 'water-sort', 'sudoku', ''] as const;
const STEPS = 40;
/** By then the phone has stored what the app has learnt. */
const STORED_MS = 100;

beforeAll(() => {
  for (const level of ['info', 'warn'] as const) jest.spyOn(console, level).mockImplementation(() => {});
});

simulate('entering games', 40, playOrder);

/**
 * Two players share a phone and enter games of two prices, on a line that loses requests and answers. They leave the sheet
 * for lobbies that pushes open, and the app is killed at any moment. In the end the line is good, and every game can be
 * entered anew.
 */
async function playOrder(order: Order): Promise<void> {
  const { dice, time, note } = order;
  const books = createEntryBooks(order);
  const confirming = new AsyncLocalStorage<Press>();
  const service = createEntriesService(order, ({ headers }, group, isPaid) => {
    books.noteJoined(Number(headers.press), group, isPaid);
  });
  const phone = createPhone(order, service.answer, { draw: act });
  phone.line.weather = { faults: 0.4, slow: 0.15, slowestMs: 14 * SECOND_MS };
  let playerId = ADA;
  /** Grows when what is on its way can no longer be heard. */
  let session = 0;
  /** When the app last heard that a press was refused, or showed an entry. */
  let settledAt = 0;
  let app = start();
  let detail: { readonly screen: ReturnType<App['openDetail']>; readonly ask: Ask } | null = null;
  let lobby: { readonly group: Group } | null = null;

  function start(): App {
    return phone.start((network) =>
      loadAnew(() => (require('./app') as typeof import('./app')).startApp(watched(network), playerId)),
    );
  }

  /** Tells the books what the app hears of the requests that its presses have sent. */
  function watched(network: AxiosAdapter): AxiosAdapter {
    return async (config) => {
      const press = config.method === 'post' ? confirming.getStore() : undefined;
      const began = session;
      if (press) {
        Object.assign(press, { mayBePaid: true, sentAt: time.now() });
        config.headers.set('press', press.number);
      }
      try {
        return await network(config);
      } catch (failure) {
        const { status = 0, data } = (isAxiosError(failure) && failure.response) || {};
        // Only the service's own no is one: behind a gateway's, the entry may have been paid.
        const isRefused = status === 429 || (status > 0 && status < 500 && String(data).startsWith('{"success":false'));
        if (press && began === session && isRefused) {
          press.mayBePaid = false;
          settledAt = time.now();
        }
        throw failure;
      }
    };
  }

  async function pass(ms: number): Promise<void> {
    await time.pass(ms);
    const { lobby: opened, alert } = app.shown;
    Object.assign(app.shown, { lobby: null, alert: null });
    const group = opened && service.group(opened);
    if (group) {
      books.noteArrival(playerId, group, alert);
      // The lobby takes the place of the page with the sheet.
      leave();
      await openLobby(group);
    }
    const flow = lobby ? undefined : detail?.screen.flow();
    if (detail && flow?.isOpen && !flow.joining && flow.error?.includes('you pay nothing more')) {
      books.notePromise(playerId, detail.ask);
    }
    books.check();
  }

  async function openLobby(group: Group): Promise<void> {
    const visit = { group };
    const visitor = playerId;
    lobby = visit;
    detail?.screen.setFocus(false);
    const isOpen = () => lobby === visit;
    void app.openLobby(group.id, isOpen).then((isSeen) => {
      if (!isSeen) return;
      books.noteSeen(visitor, group);
      settledAt = time.now();
    });
    await pass(500);
  }

  function back(): void {
    note('player', 'goes back');
    lobby = null;
    detail?.screen.setFocus(true);
  }

  function leave(): void {
    detail?.screen.leave();
    detail = null;
    lobby = null;
  }

  function visit(ask: Ask): void {
    const { offerId, slug, mode, invitedTo } = ask;
    note('player', `opens ${offerId}: ${invitedTo ? 'an invite to' : mode} ${slug || 'any game'}`);
    const route = routeTo(ask);
    detail = { ask, screen: app.openDetail(route, entryFor(ask, route), time.now()) };
  }

  function confirm(): void {
    if (!detail) return;
    const { ask, screen } = detail;
    const press = books.press(playerId, ask);
    note(
      'player',
      `confirms (press ${press.number}${screen.flow().isInDoubt ? ', while an earlier one is in doubt' : ''})`,
    );
    const hosting = ask.mode === 'quick' ? null : { mode: ask.mode, seats: 4 };
    act(() => confirming.run(press, () => void screen.flow().confirm({ hosting, giftId: null })));
  }

  function signIn(next: string): void {
    note('player', `signs in as ${next === ADA ? 'Ada' : 'Sade'}`);
    leave();
    session += 1;
    app.signIn(next);
    playerId = next;
  }

  async function restart(): Promise<void> {
    // After a kill in that very instant the app still doubts the entry. It says so, and the next press leads to it.
    while (time.now() - settledAt < STORED_MS) await pass(STORED_MS);
    leave();
    session += 1;
    phone.kill();
    app = start();
  }

  function rollAsk(): Ask {
    const [offerId, slug] = [dice.pick('price', PRICES), dice.pick('game', SLUGS)];
    if (slug === '') return { offerId, slug, mode: 'quick' };
    if (dice.chance('invite', 0.15))
      return { offerId, slug, mode: 'quick', invitedTo: service.inviteTo(offerId, slug) };
    return { offerId, slug, mode: dice.pick('mode', ['quick', 'quick', 'public', 'private']) };
  }

  async function step(): Promise<void> {
    const luck = dice.between('event', 1, 100);
    const [first, ...more] = books.entriesOf(playerId);
    const flow = detail?.screen.flow();
    if (luck <= 4) await restart();
    else if (luck <= 6) signIn(playerId === ADA ? SADE : ADA);
    else if (luck <= 8) phone.putForward(dice.pick('set', [-HOUR_MS, -6 * MINUTE_MS, 6 * MINUTE_MS, HOUR_MS]));
    else if (luck <= 11) {
      await phone.setForeground(false);
      phone.sleep();
      await time.pass(dice.pick('sleep', [MINUTE_MS, 12 * MINUTE_MS, 3 * HOUR_MS]));
      phone.wake();
      await phone.setForeground(true);
    } else if (luck <= 25 && first) {
      note('player', 'opens a push');
      await openLobby(dice.pick('push', [first, ...more]).group);
    } else if (lobby) {
      if (dice.chance('play', 0.4)) service.play(playerId, lobby.group);
      else back();
    } else if (!flow) visit(rollAsk());
    else if (flow.joining) return pass(dice.pick('patience', [500, 5 * SECOND_MS, 15 * SECOND_MS]));
    else if (!flow.isOpen && dice.chance('leave', 0.3)) leave();
    else if (!flow.isOpen) act(flow.open);
    else if (dice.chance('close', 0.1)) act(flow.close);
    else confirm();
    return pass(dice.pick('pause', [100, 1000, 5 * SECOND_MS, 20 * SECOND_MS]));
  }

  /** Once the player has seen every game that was paid, nothing keeps them from another one. */
  async function enterAnew(): Promise<void> {
    for (const { group } of books.entriesOf(playerId)) await openLobby(group);
    leave();
    const wishes = new Map(books.pressesOf(playerId).map(({ ask }) => [`${ask.offerId} ${ask.slug}`, ask]));
    for (const ask of wishes.values()) {
      visit({ ...ask, invitedTo: undefined });
      act(() => detail?.screen.flow().open());
      await pass(SECOND_MS);
      confirm();
      await pass(2 * SECOND_MS);
      if (!lobby && !detail?.screen.flow().error) books.problem('A press leads nowhere, although the line is good.');
      leave();
      visit({ ...ask, invitedTo: undefined });
      act(() => detail?.screen.flow().open());
      await pass(SECOND_MS);
      leave();
    }
  }

  for (let count = 0; count < STEPS; count += 1) await step();
  note('line', 'is good from now on');
  phone.line.weather = GOOD;
  await pass(MINUTE_MS);
  leave();
  await enterAnew();
  signIn(playerId === ADA ? SADE : ADA);
  await enterAnew();
}

function routeTo({ offerId, invitedTo }: Ask): DetailRoute {
  const inviteCode = invitedTo?.inviteCode ?? '';
  return { id: offerId, requestedGameId: '', inviteCode, autojoin: false, playNow: false, isHostMode: false };
}

function entryFor({ offerId, slug }: Ask, route: DetailRoute): Entry {
  const tournament = aTournament({
    _id: offerId,
    available_games: GAMES.map(({ id, slug, name }) => ({ id, slug, name })),
    schedule: { role: 'quick', today_game_ids: ['game-2048', 'game-water-sort'] },
  });
  const gameId = slug ? `game-${slug}` : ANY_TODAY_GAME;
  const pricing = priceEntry(tournament, { held: ['NGN'], active: 'NGN', picked: null });
  return {
    tournament,
    offer: entryOffer(tournament, { route, chosenGameId: gameId, inviteGameId: gameId }),
    funds: { ...pricing, status: 'ready', wallet: null, onSelect: () => {}, error: null, reloadWallets: () => {} },
  };
}
