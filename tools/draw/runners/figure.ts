import { put } from '../models';
import type { Point } from '../solids';
import type { Part } from '../studio';

/** Degrees. `swing` is forward, `out` away from the body, `bend` folds the knee or elbow, `tip` points the toes. */
export type Limb = readonly [swing: number, bend: number, out: number, tip?: number];

export type Mood = 'happy' | 'keen' | 'hurt';

/** One moment of a figure that faces +z and stands on y = 0. Pairs list the limb at -x first. */
export type Pose = {
  readonly hip: Point;
  /** Of the whole body about the hip: forward, around, sideways. */
  readonly tumble?: Point;
  /** Of the chest against the hip, and of the head against the chest. */
  readonly chest: Point;
  readonly head: Point;
  readonly legs: readonly [Limb, Limb];
  readonly arms: readonly [Limb, Limb];
  /** Hair and cloth: how high they stream behind, in degrees from hanging, and where their wave is, in turns. */
  readonly wind: readonly [lift: number, wave: number];
  readonly mood: Mood;
};

/** What hangs on the bones. Each piece starts at its joint; limbs point down. */
export type Costume = {
  readonly head: (pose: Pose) => readonly Part[];
  readonly chest: (pose: Pose) => readonly Part[];
  readonly hips: readonly Part[];
  readonly upperArm: readonly Part[];
  readonly forearm: readonly Part[];
  readonly thigh: readonly Part[];
  readonly shin: readonly Part[];
  readonly foot: readonly Part[];
  readonly bones?: Partial<Record<keyof typeof BONES, number>>;
};

/** A runner is two units tall. */
const BONES = {
  thigh: 0.35,
  shin: 0.33,
  upperArm: 0.25,
  hipSpan: 0.115,
  shoulderSpan: 0.245,
  shoulderHeight: 0.41,
  headHeight: 0.8,
} as const;

const SIDES = [-1, 1] as const;

export function figure(costume: Costume, pose: Pose): Part[] {
  const bones = { ...BONES, ...costume.bones };
  const leg = ([swing, bend, out, tip = 0]: Limb, side: number) => {
    const foot = put(costume.foot, [0, -bones.shin, 0], [tip, 0, 0]);
    const shin = put([...costume.shin, ...foot], [0, -bones.thigh, 0], [bend, 0, 0]);
    return put([...costume.thigh, ...shin], [side * bones.hipSpan, 0, 0], [-swing, 0, side * out]);
  };
  const arm = ([swing, bend, out]: Limb, side: number) => {
    const forearm = put(costume.forearm, [0, -bones.upperArm, 0], [-bend, 0, 0]);
    const shoulder: Point = [side * bones.shoulderSpan, bones.shoulderHeight, 0];
    return put([...costume.upperArm, ...forearm], shoulder, [-swing, 0, side * out]);
  };
  const upperBody = [
    ...costume.chest(pose),
    ...put(costume.head(pose), [0, bones.headHeight, 0.02], pose.head),
    ...SIDES.flatMap((side) => arm(pose.arms[side < 0 ? 0 : 1], side)),
  ];
  return put(
    [
      ...costume.hips,
      ...SIDES.flatMap((side) => leg(pose.legs[side < 0 ? 0 : 1], side)),
      ...put(upperBody, [0, 0.03, 0], pose.chest),
    ],
    pose.hip,
    pose.tumble,
  );
}
