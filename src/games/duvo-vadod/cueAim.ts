import { clamp } from '@/games/seeded/clamp';

import { BALL_R, cueBall, objectBalls, type PoolQuestState } from './engine';

/** The most that the fine slider turns a shot, in radians. */
const FINE_RANGE = 0.22;

/** The aim and power that the player has set for the next shot. Angles are radians in table coordinates, y downward. */
export function createCueAim() {
  let aimAngle = 0;
  let fineAim = 0;
  let power = 0;
  let shotKey = '';

  return {
    /** The fine slider is slow near its middle and faster toward its ends. */
    shotAngle: () => aimAngle + Math.sign(fineAim) * fineAim * fineAim * FINE_RANGE,
    fineAim: () => fineAim,
    power: () => power,

    /** The cue ball will travel toward this point. A touch on the ball itself has no direction. */
    aimAt(state: PoolQuestState, x: number, y: number): void {
      const cue = cueBall(state);
      if (!cue || state.moving || Math.hypot(x - cue.x, y - cue.y) < BALL_R) return;
      aimAngle = Math.atan2(y - cue.y, x - cue.x);
    },
    turn(by: number): void {
      aimAngle += by;
    },
    setFineAim(value: number): void {
      fineAim = clamp(value, -1, 1);
    },
    setPower(value: number): void {
      power = clamp(value, 0, 1);
    },

    /** Points at the nearest object ball, once for each shot of each round: never while the player aims. */
    autoAim(state: PoolQuestState, round: number): void {
      const balls = objectBalls(state);
      const key = [round, state.level, state.shots, balls.length].join('-');
      const cue = cueBall(state);
      if (key === shotKey) return;
      shotKey = key;
      if (!cue || balls.length === 0) return;
      const away = ({ x, y }: typeof cue) => Math.hypot(x - cue.x, y - cue.y);
      const nearest = balls.reduce((best, ball) => (away(ball) < away(best) ? ball : best));
      aimAngle = Math.atan2(nearest.y - cue.y, nearest.x - cue.x);
      fineAim = 0;
    },
  };
}
