/*
 * Tests the ledger, timeline, repeat handling, paging and rooms mostly by calling them directly on
 * the running service's inner object, with the control address used for resets and clock jumps.
 * Ada's id is looked up once and used after every reset, so the seed must give her the same id
 * each time.
 */
import type { FastifyRequest } from 'fastify';

import { notify } from '../areas/notifications/notify';
import { pageBefore } from '../http/paging';
import type { Service } from '../service';
import { startService, type TestClient } from '../testing/client';
import { balanceOf, post, rowsOf, transfer, type Move } from './ledger';
import { once } from './once';
import { namedPlayer } from './players';
import { pushToRoom } from './rooms';
import { scheduleIn } from './timeline';

let client: TestClient;
let service: Service;
let ada: string;
beforeAll(async () => {
  client = await startService();
  service = client.inside;
  ada = namedPlayer(service, 'ada@brevanto.test').user.id;
});
beforeEach(() => client.control('POST', '/reset'));
afterAll(() => client.close());

test("the ledger makes all of a row's moves or none, and only in the wallet of the row's player", () => {
  const rows = rowsOf(service, ada).length;
  const facts = { playerId: ada, type: 'GIFT_SENT', currency: 'NGN', amount: 1, description: '' } as const;
  const spend = (amount: number): Move => ({ from: `cash:${ada}`, to: 'held:gift', currency: 'NGN', amount });

  // Each move fits the balance of 1,250,000 alone, but together they need 1,250,001. Moves are
  // summed per account before any balance is written.
  expect(() => post(service, facts, [spend(1_000_000), spend(250_001)])).toThrow('too low');
  expect(() => post(service, facts, [spend(-5)])).toThrow('not an amount');
  expect(() => post(service, facts, [spend(0.5)])).toThrow('not an amount');
  // `transfer` names no player, so it can't touch a `cash:` account at all.
  expect(() => transfer(service, [spend(1)])).toThrow('row of its owner');
  // The row is stored only after its moves succeed, so a refusal leaves neither money moved nor a
  // row behind.
  expect([balanceOf(service, `cash:${ada}`, 'NGN'), rowsOf(service, ada).length]).toEqual([1_250_000, rows]);

  // Spends exactly everything: a balance of 0 is allowed.
  const row = post(service, facts, [spend(1_000_000), spend(250_000)]);
  expect(rowsOf(service, ada)[0]).toBe(row);
  expect([balanceOf(service, `cash:${ada}`, 'NGN'), balanceOf(service, 'held:gift', 'NGN')]).toEqual([0, 1_250_000]);
});

test('a clock jump runs what is due in order, each job at its own time', async () => {
  const start = service.clock.now();
  const ran: number[] = [];
  // While a job runs, the clock stands at the job's own time. Rounding hides the milliseconds that
  // pass between taking `start` and scheduling.
  const note = () => void ran.push(Math.round((service.clock.now() - start) / 60_000));
  scheduleIn(service, 30 * 60_000, note);
  scheduleIn(service, 90 * 60_000, note);
  // Runs at minute 10 and adds a job for minute 15, ahead of the one at 30. Counted from the
  // jumped clock it would fall at 65 and not run.
  scheduleIn(service, 10 * 60_000, () => scheduleIn(service, 5 * 60_000, note));
  await client.control('POST', '/clock', { forward_seconds: 3600 });
  expect(ran).toEqual([15, 30]);
});

test("a request id gets its first accepted answer again, but neither a refusal nor another player's answer", () => {
  const answers = new Map<string, number>();
  expect(() =>
    once(answers, 'ada', 'id', () => {
      throw new Error('refused');
    }),
  ).toThrow();
  // `turn` is the call's index: ada's repeat gets 0 again instead of 1, and kofi, with the same
  // id, gets his own 2. The remembered 0 also shows that a falsy answer counts as an answer.
  expect(['ada', 'ada', 'kofi'].map((player, turn) => once(answers, player, 'id', () => turn))).toEqual([0, 0, 2]);
});

test('paging by time loses no row that shares its time with the end of a page', () => {
  const rows = ['01', '02', '02', '03'].map((day, id) => ({ id, created: `2026-01-${day}T00:00:00.000Z` }));
  const page = (query: object) => pageBefore({ query } as FastifyRequest, rows, 2).map((row) => row.id);
  // The limit of 2 would end the page between the two rows of the 2nd. The page takes both,
  // because the next one starts strictly before that time and would skip the row left out.
  expect([page({}), page({ before: rows[1]?.created })]).toEqual([[3, 2, 1], [0]]);
  expect(() => page({ limit: '-1' })).toThrow('This limit is not valid.');
});

test("a room's events arrive only between an accepted subscribe and an unsubscribe; a notification needs no room", async () => {
  const socket = await client.connect((await client.session()).authorization);
  const heard: unknown[] = [];
  socket.on('probe', (data) => heard.push(data));
  const subscribe = (groupId: string) => socket.emitWithAck('group:subscribe', { groupId });

  expect(await subscribe('group-2048')).toEqual({ ok: true });
  pushToRoom(service, 'group', 'group-2048', 'probe', { turn: 1 });
  // Leaving is not acknowledged. The subscribe sent after it on the same socket is, so its answer
  // shows that the leave has been handled.
  socket.emit('group:unsubscribe', { groupId: 'group-2048' });
  expect(await subscribe('unknown')).toMatchObject({ ok: false });
  for (const id of ['group-2048', 'unknown']) pushToRoom(service, 'group', id, 'probe', { turn: 2 });

  const notified = new Promise((resolve) => socket.once('user:notification', resolve));
  notify(service, ada, { category: 'social', kind: 'mention', title: 'Hello', body: '' });
  // Events arrive in order, so any stray probe would have come before this notification; only now
  // is `heard` complete.
  expect(await notified).toMatchObject({ title: 'Hello', is_read: false });
  expect(heard).toEqual([{ turn: 1 }]);
});
