/*
 * Starts waves, brings soldiers in one at a time and moves the run on once a wave is won.
 * `spawnNext` lowers `spawnT` by one tick per call; regular waves then draw on a roster, while
 * waves from `BOSS_WAVE` on get a commander followed by reinforcements. `spawned` doubles as the
 * index into the roster, so it goes up only after a successful placement. `checkWave` waits for
 * `enemies` to empty before `nextWave` resets the counters.
 */
import { BOSS_WAVE, COMMANDER_BONUS, FIXED_DT, INTERMISSION_S, MEDKIT_HP, PLAYER_HP } from './constants';
import { slotDraw } from './draws';
import type { EventsDraft } from './events';
import { spawn } from './placing';
import { enemiesInWave, maxActiveInWave, rosterFor } from './rosters';
import { fall } from './soldiers';
import { type Draft, FRONT } from './state';
import { commanderOf, stationForWave } from './stations';

/** @public */
export const WAVE3_SPAWN_GAP_MUL = 1.05;

/** Slot numbers of reinforcements begin here, past those of any roster. */
const FIRST_CALL = 1000;

export function beginWave(state: Draft, events: EventsDraft): void {
  state.intermission = 0;
  // Since `nextWave`, this has held the previous wave's station; from here on it matches the
  // current one.
  state.fromStation = stationForWave(state.wave);
  state.spawnT = 0.5;
  state.destroyed = [];
  events.waveStarted = state.wave;
}

/** Spawns the next soldier when it is due and there is room. */
export function spawnNext(state: Draft): void {
  const living = state.enemies.reduce((count, { phase }) => (phase === 'down' ? count : count + 1), 0);
  // This runs on below zero while there is no room, so a soldier who is overdue comes as soon as a
  // place opens up.
  state.spawnT -= FIXED_DT;
  if (state.wave >= BOSS_WAVE) spawnCommanderWave(state, living);
  else if (state.spawnT <= 0 && state.spawned < enemiesInWave(state.wave) && living < maxActiveInWave(state.wave))
    spawnFromRoster(state);
}

function spawnFromRoster(state: Draft): void {
  const { wave, spawned: n } = state;
  const kind = rosterFor(state, wave)[n];
  if (!kind || !spawn(state, kind, n)) {
    // No place is free: try the same soldier again shortly, so that the order of arrival is kept.
    state.spawnT = 0.5;
    return;
  }
  state.spawned += 1;
  // For a draw of 0.5 the gap is 1.4 s in wave 1 and 1.15 s from wave 6 on.
  state.spawnT =
    (0.75 + slotDraw(state, wave, n, 'gap') * (1.4 - 0.1 * Math.min(wave, 6))) * (wave === 3 ? WAVE3_SPAWN_GAP_MUL : 1);
}

function spawnCommanderWave(state: Draft, living: number): void {
  const { wave } = state;
  // Placing the commander ignores `spawnT`, so a failed attempt is repeated on the next call.
  if (state.spawned === 0) {
    if (spawn(state, 'boss', 0)) state.spawned = 1;
    state.spawnT = 3;
    return;
  }
  const commanderLives = state.enemies.some(({ kind, phase }) => kind === 'boss' && phase !== 'down');
  if (!commanderLives || state.spawnT > 0 || living >= maxActiveInWave(wave)) return;
  const n = FIRST_CALL + state.calls;
  const kind = slotDraw(state, wave, n, 'kind') < 0.3 ? 'sniper' : 'rifleman';
  // A sniper without a place gives way to a rifleman. If that fails too, `calls` stays put and the
  // slot number is used again.
  if (spawn(state, kind, n) || spawn(state, 'rifleman', n)) state.calls += 1;
  // The fixed part falls from 5 s for the first commander to 3 s from the fifth on.
  state.spawnT = Math.max(3, 5 - 0.5 * (commanderOf(wave) - 1)) + slotDraw(state, wave, n, 'gap') * 3;
}

/** Ends the wave when it is won. `commanderFell` is true when the commander is down or was removed in this tick. */
export function checkWave(state: Draft, commanderFell: boolean, events: EventsDraft): void {
  const commander = commanderOf(state.wave);
  // Comparing with `commanders` lets the bonus be paid only once per commander.
  if (commander > 0 && commanderFell && state.commanders < commander) {
    for (const soldier of state.enemies) if (soldier.phase !== 'down') fall(soldier);
    state.commanders = commander;
    state.points += COMMANDER_BONUS;
    state.victory = true;
    events.commanderDown = commander;
  }
  const isWon = commander > 0 ? state.commanders >= commander : state.killed >= enemiesInWave(state.wave);
  if (isWon && state.enemies.length === 0) nextWave(state, events);
}

function nextWave(state: Draft, events: EventsDraft): void {
  events.waveCleared = state.wave;
  state.fromStation = stationForWave(state.wave);
  state.wave += 1;
  state.killed = 0;
  state.spawned = 0;
  state.intermission = INTERMISSION_S;
  state.hp = Math.min(PLAYER_HP, state.hp + MEDKIT_HP);
  state.trigger = false;
  state.duck = false;
  state.slot = 0;
  Object.assign(state, FRONT);
}
