/*
 * Tests the functions in two ways: against fixed values close to the true results, and against
 * `Math` for special arguments. The first covers hard cases such as huge angles, cancellation and
 * the smallest doubles; the second covers signs of zero, infinities and NaN.
 */
import { acos, atan2, cos, exp, hypot, log, pow, sin, tan } from './maths';

const ours = { acos, atan2, cos, exp, hypot, log, pow, sin, tan };

type Name = keyof typeof ours;

// The right sides are the nearest doubles to the true values.
const exact: readonly (readonly [Name, readonly number[], number])[] = [
  ['sin', [Math.PI], 1.2246467991473532e-16],
  ['sin', [1e22], -0.8522008497671888],
  ['cos', [Math.PI / 2], 6.123233995736766e-17],
  ['cos', [-123456.75], 0.01269521406412672],
  ['tan', [Math.PI / 2], 1.633123935319537e16],
  ['tan', [0.75], 0.9315964599440725],
  ['tan', [1e300], 1.4214488238747245],
  ['acos', [0.9999999999], 1.4142136208911564e-5],
  ['acos', [-0.3], 1.8754889808102941],
  ['atan2', [-0.1, -1000000000.0], -3.141592653489793],
  ['atan2', [3.0, 2.0], 0.982793723247329],
  ['exp', [-745.0], 5e-324],
  ['exp', [0.30000000000000004], 1.3498588075760032],
  ['log', [5e-324], -744.4400719213812],
  ['log', [0.9999999999999999], -1.1102230246251565e-16],
  ['log', [1000.0], 6.907755278982137],
  ['pow', [0.985, 0.5], 0.9924716620639604],
  ['pow', [1.0000000001, 1000000000000.0], 2.6881393700484107e43],
  ['pow', [-3.0, 41.0], -3.647299637717079e19],
  ['pow', [2.0, -1074.0], 5e-324],
  ['hypot', [3e200, 4e200], 4.9999999999999995e200],
  ['hypot', [1e-310, 1e-310], 1.4142135623731e-310],
  ['hypot', [0.1, 0.2], 0.223606797749979],
];

test.each(exact)('%s(%j) is the nearest double or the one beside it', (name, args, expected) => {
  const result = (ours[name] as (...args: readonly number[]) => number)(...args);
  // Neighbouring doubles differ by at most about 2.22e-16 of their size, so this bound admits one
  // step. For a result of 5e-324 the product rounds to 0, and the smallest double takes over as
  // the bound.
  expect(Math.abs(result - expected)).toBeLessThanOrEqual(Math.max(Math.abs(expected) * 2.3e-16, 5e-324));
});

const edges = [0, -0, 1, -1, 0.5, -2, 3, Infinity, -Infinity, NaN];

test('zeros, infinities and NaN give the same results as Math', () => {
  for (const name of ['sin', 'cos', 'tan', 'acos', 'exp', 'log'] as const) {
    for (const x of edges.filter((edge) => !Number.isFinite(edge) || edge === 0)) {
      // `toEqual` tells -0 from 0 and accepts NaN as equal to NaN. The name and argument are in
      // the arrays so that a failure shows its case.
      expect([name, x, ours[name](x)]).toEqual([name, x, Math[name](x)]);
    }
  }
  for (const name of ['atan2', 'pow', 'hypot'] as const) {
    for (const x of edges) {
      for (const y of edges) {
        const expected = Math[name](x, y);
        // Whole results, infinities and NaN must match exactly; other results may differ from the
        // engine's in their last digits.
        const exactly = expected % 1 === 0 || !Number.isFinite(expected);
        expect([name, x, y, ours[name](x, y)]).toEqual([name, x, y, exactly ? expected : expect.closeTo(expected, 14)]);
      }
    }
  }
});
