import { bankedScore, keptOnFail, provisionalPoints } from './banking';
import { BOARD, candyIds } from './board';
import { settleClear } from './clearing';
import { dealLevel } from './dealLevel';
import { type CandyLinkState, hasAnyMove, rerollUntilPlayable } from './state';

export type SettleResult = {
  readonly state: CandyLinkState;
  /** Always false: this game ends only when its time is up. */
  readonly over: false;
  /** The board had no move and was given new colours. */
  readonly reshuffled: boolean;
};

/** Makes the state after an action ready for the next one. */
export function settleBoard(state: CandyLinkState): SettleResult {
  const ready = state.moves > 0 ? state : dealAgain(state);
  const isFull = ready.tiles.length === BOARD.cells.length && !ready.tiles.some(({ clearing }) => clearing);
  const reshuffled = isFull && !hasAnyMove(ready);
  return { state: reshuffled ? rerollUntilPlayable(ready) : ready, over: false, reshuffled };
}

function dealAgain(state: CandyLinkState): CandyLinkState {
  return dealLevel(state, state.level, bankedScore(state) + keptOnFail(provisionalPoints(state)), { s: state.rng });
}

/**
 * Prepares a stored state that passed `canResume`. A snapshot taken while candies were being cleared is settled,
 * because its log already holds that action.
 */
export function repairForResume(snapshot: CandyLinkState): CandyLinkState {
  candyIds.passOver(snapshot.tiles);
  const state = snapshot.busy ? settleClear({ ...snapshot, levelStartScore: bankedScore(snapshot) }).state : snapshot;
  return settleBoard(state).state;
}
