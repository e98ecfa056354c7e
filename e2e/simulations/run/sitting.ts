/*
 * Plays one random game for a whole tournament, on one or two devices, while things go wrong.
 * Until a minute before the deadline it takes turns: the surroundings may change, then the player
 * does one thing. Meanwhile the open boards report to the referee what they show, and the answers
 * report what the service took. Then all faults are mended, the lobbies are polled until the
 * prizes are due, and the referee compares both sides. `device` is the one that the player
 * attends, and most steps act on it.
 */
import { everyGame } from '@/games/everyGame';
import type { PlayableSlug } from '@/games/registry';
import type { BoardState } from '@/games/seeded/gameRules';
import { draw } from '@/games/seeded/generator';
import type { RandomPlayer } from '@/games/seeded/randomRun';
import type { LobbyAction } from '@/tournaments/lobby/lobbyRules';

import { type Answer, GOOD } from '../line';
import { spanOf } from '../phone';
import type { Order } from '../simulate';
import type { App, Lobby } from './app';
import { createDevice, type Device } from './device';
import { createReferee } from './referee';
import { createRunService } from './service';

const SECOND = 1000;
const MINUTE = 60 * SECOND;
/** Prizes are paid this long after play has ended, when a score is still missing. */
const SETTLED_MS = 3 * MINUTE;
/** An open lobby asks for its group this often. */
const LOBBY_POLL_MS = 15 * SECOND;
/**
 * These have no `faults`, so spreading one over a line's weather changes its speed and keeps its
 * faults.
 */
const QUICK = { slow: 0, slowestMs: 300 };
const SLOW = { slow: 1, slowestMs: 1000 };
const SLOWEST = { slow: 1, slowestMs: 8000 };

/**
 * The type of a game's board stays inside its closure, so all games fit in one table with one
 * signature.
 */
const SITTINGS = everyGame((player, slug) => (order: Order, devices: number) => play(player, slug, order, devices));
const SLUGS = Object.keys(SITTINGS) as [PlayableSlug, ...PlayableSlug[]];

/** A player has bad luck with one game, from joining its group to its prizes. */
export function sitting(order: Order, devices: 1 | 2): Promise<void> {
  return SITTINGS[order.dice.pick('game', SLUGS)](order, devices);
}

async function play<State extends BoardState>(
  player: RandomPlayer<State>,
  slug: PlayableSlug,
  order: Order,
  deviceCount: number,
): Promise<void> {
  const { seed, dice, time } = order;
  const { rules } = player;
  const playMs = dice.between('play time', 7, 20) * MINUTE;
  // Without versions, a device learns only from a refused save that the run went on on another one.
  const isSparse = deviceCount === 1 && dice.chance('sparse', 0.3);
  const service = createRunService(order, slug, playMs, isSparse);
  const { group } = service;
  const badLuckEnds = group.deadline - MINUTE;
  // The score if time ran out now. Live boards and saved ones both go through it, so that the
  // referee compares like with like.
  const finalScore = (state: State) => (rules.timeUp?.(state) ?? state).score;
  const referee = createReferee(service, time.now, (body) => finalScore((body as { game_state: State }).game_state));
  const devices = ['phone', 'tablet'].slice(0, deviceCount).map((name) => {
    // The service answers first, so that the referee finds the attempt which a start has just
    // created. The `at` header gives the device the true time of the answer, from which
    // `known.start` is filled.
    const answer: Answer = async (call) => {
      const { path, body, headers } = call;
      const reply = await service.answer(call);
      const isInDoubt = headers['in-doubt'] === 'true';
      referee.asked({ on: name, path, isInDoubt, isAttended: device.name === name }, body, reply.status === 200);
      return { ...reply, headers: { at: String(time.now()) } };
    };
    return createDevice(order, name, service.playerId, answer);
  });
  const hand = { state: seed };
  const random = () => draw(hand);
  order.note('service', `${slug}${isSparse ? ', and it leaves out what it may' : ''}`);

  /** How often each kind of bad luck comes: some sittings have much of one kind, and most have little. */
  const share = (what: string) => dice.pick(`share of ${what}`, [0, 0, 0.02, 0.08, 0.25]);
  // Chances per turn, except for `clock`, which is drawn only while the phone is locked. With one
  // device `other` is 0, so `changeDevice` has no need to handle a missing second one.
  const luck = {
    help: share('help'),
    lock: share('lock'),
    kill: share('kill'),
    leave: share('leave'),
    cut: share('cut'),
    disk: share('disk'),
    clock: share('clock') / 2,
    other: deviceCount > 1 ? 0.03 : 0,
  };
  for (const { name, line } of devices) {
    line.weather = { ...QUICK, faults: dice.pick(`faults on ${name}`, [0, 0, 0.04, 0.2]) };
  }
  const happens = (what: keyof typeof luck) => dice.chance(what, luck[what]);

  // This is reassigned when the player changes devices and in the closing loops. Code that runs
  // later, in timers or after an answer, has to keep its own `on` instead.
  let device = devices[0] as Device;
  const note = (what: string, on = device) => order.note(on.name, what);
  // A device without a seat shows the lobby, or has no app running.
  const seats = new Map<Device, ReturnType<typeof sitDown>>();
  const lobbies = new Map<Device, Lobby>();

  /** The game is open on a device, and a finger is on it for as long as the player attends it. */
  function sitDown(app: App, on: Device, attemptNumber: number) {
    const seat = app.enter(player, {
      groupId: group.id,
      competitionEndsAt: new Date(group.deadline).toISOString(),
      attemptNumber,
    });
    const { room, attempt } = seat;
    // The last deal that the referee was told of. Another number means that a board has been set
    // up.
    let met = 0;
    let isOpen = true;
    let isStarting = false;
    let askedAt = 0;

    function see(): void {
      const { attemptId, status, deal } = attempt.view();
      // Only the change to 'starting' sets the time; later looks during the same start must not
      // move it.
      if (status === 'starting' && !isStarting) askedAt = time.now();
      isStarting = status === 'starting';
      if (!attemptId || (status !== 'ready' && status !== 'submitting')) return;
      const score = finalScore(room.live());
      if (met !== deal) {
        met = deal;
        note(`attempt ${attempt.view().attemptNumber} opens with ${score} points`, on);
        const { start, isSaveInDoubt } = on.known;
        // An older answer did not set up this board. If the start was asked for at 5000 and the
        // last answered one at 4000, this is null: the device went on from its own copy.
        const startedAt = start.askedAt >= askedAt ? start.answeredAt : null;
        // This has to come before `sees`, which ignores a board that is not the one opened last on
        // the run's device.
        referee.opens(attemptId, score, seat, { on: on.name, startedAt, isInDoubt: isSaveInDoubt });
      }
      if (room.phase().isPlaying || room.phase().endReason !== null) referee.sees(attemptId, score, seat, on.awakeMs());
    }

    // It sets its next timer before any check, so it outlasts pauses, locks and the other device's
    // turns. It ends when the seat is left or its app is gone.
    function finger(): void {
      if (!isOpen || on.app() !== app) return;
      const isTicking = rules.advance !== undefined && !rules.isResting?.(room.live());
      // The referee counts at most 150 ms of play between two looks. Looks 100 ms apart count in
      // full, so a ticking game's played time is not cut short.
      setTimeout(finger, isTicking ? 100 : dice.between('finger', 200, 900));
      see();
      if (on !== device || !on.isForeground() || !room.canPlay()) return;
      const action = player.choose(room.live(), random);
      if (!action) return;
      const [op, ...args] = action;
      const next = rules.actions[op]?.(room.live(), args) ?? room.live();
      const kind = rules.boosters?.kindOf[op];
      // The order matters: a booster is spent only if its action changes the board. Unchanged
      // means the same object, so an action without effect has to return the state it was given.
      if (next === room.live() || (kind && !room.spendBooster(kind))) return;
      referee.moves(attempt.view().attemptId ?? '', on.known.untoldMs);
      room.play(next, ...action);
      see();
    }
    // The run may be over, and its score counted, before the next look.
    room.subscribe(see);
    finger();
    // Closing comes first, so that the finger stops; the look afterwards shows the referee the
    // board as it was left.
    const leave = () => {
      isOpen = false;
      seat.leave();
      see();
    };
    return { ...seat, see, leave };
  }

  // Time is cut off where the bad luck ends: a wait of 400 s that begins 90 s before passes 90 s.
  // The check then throws a fault which the app's listeners may have swallowed.
  async function step(ms: number): Promise<void> {
    await time.pass(Math.min(ms, Math.max(0, badLuckEnds - time.now())));
    referee.check();
  }

  function loadLobby(): Promise<void> {
    const on = device;
    const load = async () => {
      const lobby = await on.app()?.lobby(group.id);
      if (lobby) lobbies.set(on, lobby);
    };
    // The answer is not awaited. Until it comes, or if it fails, the player goes on with the older
    // lobby.
    return on.touch(() => void load().catch(() => undefined));
  }

  async function openApp(): Promise<App> {
    const app = device.launch();
    await loadLobby();
    return app;
  }

  async function inLobby(app: App): Promise<void> {
    if (dice.chance('reload', 0.3)) await loadLobby();
    await step(dice.between('look', 200, 3000));
    const lobby = lobbies.get(device);
    const shown = { action: null as LobbyAction | null };
    await device.touch(() => (shown.action = lobby?.offer() ?? null));
    const { action } = shown;
    if (!action || !('attemptNumber' in action)) return step(dice.between('wait', 1, 10) * SECOND);
    note(`the player presses "${action.label}"`);
    // The referee has to know first, or an attempt that starts at once would count as unasked.
    referee.asks(action.attemptNumber);
    return device.touch(() => seats.set(device, sitDown(app, device, action.attemptNumber)));
  }

  async function leave(seat: ReturnType<typeof sitDown>): Promise<void> {
    note('the player goes back to the lobby');
    await device.touch(seat.leave);
    seats.delete(device);
    await loadLobby();
  }

  async function afterEnd(seat: ReturnType<typeof sitDown>): Promise<void> {
    const { status, attemptNumber, finalScore: counted } = seat.attempt.view();
    if (dice.chance('hurry', 0.2)) return leave(seat);
    if (status === 'error') await device.touch(seat.room.submit);
    // `status` was read before the submit, so after an error this waits a second and the next turn
    // looks again.
    if (status !== 'submitted') return step(SECOND);
    await step(dice.between('read the score', 500, 5000));
    note(`${counted} points are shown`);
    if ((attemptNumber ?? 0) >= group.attemptsEach || dice.chance('enough', 0.4)) return leave(seat);
    note('the player plays again');
    referee.asks((attemptNumber ?? 0) + 1);
    // The seat stays the same, and `see` recognises the new attempt by its deal.
    return device.touch(seat.room.restart);
  }

  async function help({ room }: ReturnType<typeof sitDown>): Promise<void> {
    note('help opens');
    await device.touch(() => room.connect({ isHelpOpen: true }));
    await step(dice.between('help', 1, dice.pick('long help', [5, 90])) * SECOND);
    note('help closes');
    await device.touch(() => room.connect({ isHelpOpen: false }));
  }

  async function lock(): Promise<void> {
    const awake = 100 + dice.between('awake', 0, dice.pick('long awake', [1, 1, 100])) * SECOND;
    const asleep = dice.between('asleep', 1, dice.pick('long sleep', [3, 20, 400])) * SECOND;
    const isDeep = dice.chance('deep', 0.7);
    // The app hears of the background while the phone is still awake, which leaves it at least 100
    // ms to save, unless the bad luck ends sooner.
    await device.setForeground(false);
    await step(awake);
    device.sleep(isDeep);
    const since = time.now();
    const hours = happens('clock') ? dice.between('hours', -3, 3) : 0;
    if (hours !== 0) device.putForward(hours * 60 * MINUTE);
    await step(asleep);
    device.wake();
    // `step` may have cut the sleep short, so the time that passed is measured. After 20 s of deep
    // sleep with the clock put back 2 hours, the phone can't know of 20,000 ms.
    if (isDeep && hours < 0) device.known.untoldMs += time.now() - since;
    if (dice.chance('timers first', 0.3)) await step(0);
    await device.setForeground(true);
  }

  async function kill(): Promise<void> {
    // The referee takes back what may not have been saved, and needs the latest look for that.
    seats.get(device)?.see();
    const { lastWriteMs, writeMs } = device.storage;
    // Another write may be under way.
    referee.killed(device.name, device.awakeMs(), lastWriteMs + writeMs);
    device.kill();
    seats.delete(device);
    lobbies.delete(device);
    await step(dice.between('closed', 0, dice.pick('long closed', [2, 2, 60, 400])) * SECOND);
  }

  /** The player goes to the other device, and leaves this one open, locked or in the lobby. */
  async function changeDevice(): Promise<void> {
    seats.get(device)?.see();
    const how = dice.pick('left', ['open', 'locked', 'in the lobby']);
    note(`is left ${how}`);
    const seat = seats.get(device);
    if (how === 'locked') {
      await device.setForeground(false);
      await step(100);
      device.sleep(true);
    } else if (how === 'in the lobby' && seat) await leave(seat);
    // Leaving has to be finished by now, since `leave` and `note` act on the attended device.
    device = devices.find((other) => other !== device) ?? device;
    device.wake();
    await device.setForeground(true);
    note('is taken up');
    await step(dice.between('change', 1, 20) * SECOND);
  }

  async function surroundings(): Promise<void> {
    const { line, storage } = device;
    // Just the attended device is touched. The other one keeps its line and its disk as they were,
    // even offline.
    if (line.isUp ? happens('cut') : dice.chance('reconnect', 0.15)) await device.setOnline(!line.isUp);
    if (happens('disk')) {
      storage.writeMs = dice.pick('disk', [20, 500, 3000]);
      line.weather = { ...line.weather, ...dice.pick('latency', [QUICK, SLOW, SLOWEST]) };
      note(`a write takes up to ${storage.writeMs} ms, an answer up to ${spanOf(2 * line.weather.slowestMs)}`);
    }
  }

  // At most one event comes per turn, and those that hit the whole device go before the game. A
  // finished run is handled before the player may leave or retry.
  async function turn(): Promise<void> {
    await surroundings();
    const app = device.app() ?? (await openApp());
    if (happens('other')) return changeDevice();
    if (happens('kill')) return kill();
    if (happens('lock')) return lock();
    const seat = seats.get(device);
    if (!seat) return inLobby(app);
    if (seat.room.phase().isSheetDue) return afterEnd(seat);
    if (happens('leave')) return leave(seat);
    if (seat.attempt.view().status === 'error') {
      await step(dice.between('read the error', 1, 4) * SECOND);
      // A slow start has succeeded after all.
      if (seat.attempt.view().status !== 'error') return;
      note(`Retry: ${seat.attempt.view().error}`);
      // The referee reads the message before the retry can replace it.
      referee.reads(seat.attempt.view().error ?? '');
      return device.touch(seat.attempt.retryStart);
    }
    if (happens('help')) return help(seat);
    return step(dice.between('play', 300, 4000));
  }

  while (time.now() < badLuckEnds) await turn();

  // From now on nothing goes wrong any more, and every score has to arrive in time for the prizes.
  for (device of devices) {
    // `device` itself is the loop's variable, so that `openApp` and `leave` work on each device in
    // turn. A killed app is opened again, as what it has stored can't be sent otherwise.
    device.storage.writeMs = 20;
    device.line.weather = GOOD;
    device.wake();
    await device.setForeground(true);
    await device.setOnline(true);
    if (!device.app()) await openApp();
    const seat = seats.get(device);
    if (seat) await leave(seat);
  }
  order.note('line', 'is good from now on');
  while (time.now() < group.deadline + SETTLED_MS - LOBBY_POLL_MS) {
    for (device of devices) await loadLobby();
    // `step` would pass no time here, because its limit lies in the past. The polls also keep the
    // service's due jobs running, and the last begins less than 165 s after the deadline.
    await time.pass(LOBBY_POLL_MS);
  }
  // This also throws a fault found since the last `step`, before it compares any scores.
  referee.checkResults();
}
