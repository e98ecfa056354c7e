/*
 * Turns finished links and armed boosters into moves of the room, with their sounds, haptics and
 * effects. A handler asks the engine for an outcome, gives up if it is not valid, and passes the
 * rest on to one shared function. That function settles the last frame and hands the room the
 * final state, the logged action and the frames to draw. The level banner is set on the way, when
 * the last frame of a clearing move is shown.
 */
import type { LoggedAction } from '@/games/seeded/gameRules';
import { haptic } from '@/platform/haptics';
import type { Room } from '@/play/attempt/useGameRoom';
import { useRoundState } from '@/play/attempt/useRoundState';
import { BOOSTERS } from '@/play/progress/boosters';
import { useBoosters } from '@/play/progress/useBoosters';
import { SoundService } from '@/play/sound/SoundService';

import { announceShuffle, clearEffects, levelEffects, linkEffects, type Stage } from './candyEffects';
import {
  boosterBlast,
  boosterHammer,
  boosterShuffle,
  type CandyLinkState,
  type Cell,
  type LinkOutcome,
  linkResult,
  settleBoard,
} from './engine';
import type { Link } from './linkInput';

const FRAME_MS = 100;

const TAP_BOOSTERS = {
  hammer: { apply: boosterHammer, cue: 'pop' },
  blast: { apply: boosterBlast, cue: 'matchClear2' },
} as const;

/** Handles links and boosters. A move is applied at once with its final board; the frames in between are only drawn. */
export function useCandyMoves(room: Room<CandyLinkState>, stage: Stage) {
  const { round, canPlay, live, playLate } = room;
  /** The level that the banner announces. Only a move sets it, so a resumed board celebrates nothing. */
  const [banner, setBanner] = useRoundState<number | null>(round, null);
  const boosters = useBoosters(room, (kind) => {
    const { label, tint } = BOOSTERS[kind];
    // Placed under the banner of the level that awarded it.
    stage.juice.current?.float(stage.grid.width / 2, stage.grid.height - 44, `+1 ${label}!`, {
      color: tint,
      fontSize: 18,
    });
  });

  // An outcome without frames changes nothing, as there is no last board to settle.
  const show = (outcome: LinkOutcome, action: LoggedAction) => {
    const last = outcome.frames.at(-1);
    if (!last) return;
    const settled = settleBoard(last);
    // Runs once a frame comes on screen. The last frame is recognised by identity, so the
    // celebration waits until the clearing has been drawn; an outcome with level 3 then announces
    // 4.
    const onShow = (frame: CandyLinkState) => {
      clearEffects(stage, frame);
      if (frame !== last || !outcome.levelCleared) return;
      setBanner(outcome.level + 1);
      levelEffects(stage, outcome);
    };
    playLate(settled.state, action, {
      frames: outcome.frames.map((state) => ({ state, ms: FRAME_MS, onShow: () => onShow(state) })),
      onShown: settled.reshuffled ? () => announceShuffle(stage) : undefined,
    });
  };

  const link = ({ path, loop }: Link) => {
    if (!canPlay()) return;
    const outcome = linkResult(live(), path, loop);
    if (!outcome.valid) return haptic('light');
    linkEffects(stage, outcome);
    // The path is flattened into the log: (2,3) to (2,4) without a loop becomes link, 0, 2, 3, 2,
    // 4.
    show(outcome, ['link', loop ? 1 : 0, ...path.flatMap(({ row, col }) => [row, col])]);
  };

  const strike = (kind: keyof typeof TAP_BOOSTERS, cell: Cell) => {
    if (!canPlay()) return;
    const { apply, cue } = TAP_BOOSTERS[kind];
    const outcome = apply(live(), cell);
    if (!outcome.valid) return haptic('light');
    // Spent after the outcome has proved valid, so a tap on an unsuitable cell costs nothing and
    // leaves the booster armed.
    if (!boosters.spend(kind)) return;
    boosters.disarm();
    SoundService.play(cue);
    haptic('medium');
    show(outcome, [kind, cell.row, cell.col]);
  };

  const shuffle = () => {
    const outcome = boosterShuffle(live());
    if (!outcome.valid || !boosters.spend('shuffle')) return;
    announceShuffle(stage);
    haptic('medium');
    show(outcome, ['shuffle']);
  };

  // Shuffle needs no cell, so it has its own handler and is ignored here.
  const tap = (cell: Cell) => {
    const armed = boosters.latestArmed();
    if (armed === 'hammer' || armed === 'blast') strike(armed, cell);
  };
  return { boosters, banner, hideBanner: () => setBanner(null), link, tap, shuffle };
}
