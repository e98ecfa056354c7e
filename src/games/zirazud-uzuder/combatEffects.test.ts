/*
 * Feeds made-up batches of events to the combat effects and checks the cues, sounds and texts that
 * come out. Sound and haptics are mocked.
 */
import { SoundService } from '@/play/sound/SoundService';

import { createCombatEffects } from './combatEffects';
import { advance, type OutpostEvents } from './engine';
import { fight, soldier } from './testFight';

jest.mock('@/platform/haptics', () => ({ haptic: jest.fn() }));
jest.mock('@/play/sound/SoundService', () => ({ SoundService: { play: jest.fn() } }));

const SHOT = { to: [0, 0, -9], hit: null, enemyId: null, onCover: true } as const;

function play(...batches: Partial<OutpostEvents>[]) {
  jest.clearAllMocks();
  const effects = createCombatEffects();
  const juice = { float: jest.fn(), confetti: jest.fn() };
  const overlay = { juice, size: { width: 800, height: 400 }, markHit: jest.fn(), flashHurt: jest.fn() };
  // Advancing by 0 ticks yields a complete set of events in which nothing happened; each batch
  // overrides just the fields it is about.
  for (const batch of batches) effects.play({ ...advance(fight(), 0), ...batch }, 0, overlay);
  const sounds = jest.mocked(SoundService.play).mock.calls.map(([name]) => name);
  return { cues: effects.cues, sounds, texts: juice.float.mock.calls.map(([, , text]) => text) };
}

test('every round is shown, but a batch has one rifle sound and two of the enemy', () => {
  const { cues, sounds } = play({
    state: fight({ enemies: [1, 2, 3].map((id) => soldier({ id })) }),
    shots: [SHOT, SHOT],
    damage: [{ fromId: 2, amount: 6, aimedS: 1 }],
    blocked: [{ fromId: 99 }, { fromId: 1 }, { fromId: 3 }],
  });
  const enemyShot = (id: number, hit: boolean) => ({ kind: 'enemyShot', id, hit });
  const shot = { kind: 'shot' };
  expect(cues).toMatchObject([
    shot,
    shot,
    enemyShot(2, true),
    enemyShot(1, false),
    enemyShot(3, false),
    { kind: 'hurt' },
  ]);
  // The turn counters step before they are used, so the first sounds are the second of each list.
  // Soldier 3 fires third and is shown but not heard; shooter 99 isn't in the state and gives
  // nothing.
  expect(sounds).toEqual(['rifleShot2', 'enemyShot2', 'enemyShot1', 'playerHurt']);
});

test("cues don't pile up while no scene consumes them", () => {
  // The queue is cut before a batch is added: the 66th finds 65 cues, keeps 32 and adds its own.
  expect(play(...Array.from({ length: 66 }, () => ({ shots: [SHOT] }))).cues).toHaveLength(33);
});

// Waves after the eighth are named for their commander, counted from 1: wave 12 is number 4, and
// wave 48 is number 40, written with four tens.
test.each([
  [{ waveStarted: 3 }, ['Wave 3 of 8']],
  [{ waveStarted: 12 }, ['Commander IV']],
  [{ waveStarted: 48 }, ['Commander XXXX']],
  [{ commanderDown: 14 }, ['Commander XIV down · +500']],
  [{ waveCleared: 2 }, ['Wave cleared · +40 health · moving up']],
  [{ waveCleared: 2, ended: true }, []],
])('%j is announced as %j', (events, texts) => {
  expect(play(events).texts).toEqual(texts);
});
