/**
 * The functions of `Math` that script engines round differently, for the games' rules: the same digits
 * on every phone, in every browser and in the service's replay. They use what is exact everywhere:
 * + − × ÷, `Math.sqrt`, `Math.abs` and `Math.floor`. Every result is the nearest double or the one
 * beside it. The approximations are the classic ones for double precision: reduce the argument to a
 * small range, then a short polynomial, with the lost low digits carried in a second number.
 */

const HALF_PI = 1.5707963267948966;
const HALF_PI_LOW = 6.123233995736766e-17;
const PI_LOW = 1.2246467991473532e-16;

// Powers of two are literals, because `**` is one of the operations that differ between script engines.
const UP_600 = 4.149515568880993e180;
const DOWN_600 = 2.409919865102884e-181;
const UP_64 = 1.8446744073709552e19;
const DOWN_64 = 5.421010862427522e-20;
const UP_1000 = 1.0715086071862673e301;
const DOWN_1000 = 9.332636185032189e-302;

export function sin(x: number): number {
  const quarter = reduce(x);
  if (quarter & 1) return quarter & 2 ? -cosNear0(part.head, part.tail) : cosNear0(part.head, part.tail);
  return quarter & 2 ? -sinNear0(part.head, part.tail) : sinNear0(part.head, part.tail);
}

export function cos(x: number): number {
  const quarter = reduce(x);
  if (quarter & 1) return quarter & 2 ? sinNear0(part.head, part.tail) : -sinNear0(part.head, part.tail);
  return quarter & 2 ? -cosNear0(part.head, part.tail) : cosNear0(part.head, part.tail);
}

export function tan(x: number): number {
  if (x === 0) return x;
  const quarter = reduce(x);
  return tanNear0(part.head, part.tail, (quarter & 1) === 1);
}

export function acos(x: number): number {
  if (x >= 0.5) {
    if (x >= 1) return x === 1 ? 0 : NaN;
    const z = (1 - x) * 0.5;
    const s = Math.sqrt(z);
    const high = upper(s);
    const low = (z - high * high) / (s + high);
    return 2 * (high + (asinRest(z) * s + low));
  }
  if (x > -0.5) return HALF_PI - (x - (HALF_PI_LOW - x * asinRest(x * x)));
  if (x >= -1) {
    const z = (1 + x) * 0.5;
    const s = Math.sqrt(z);
    return 2 * (HALF_PI - (s + (asinRest(z) * s - HALF_PI_LOW)));
  }
  return NaN;
}

export function atan2(y: number, x: number): number {
  if (x !== x || y !== y) return NaN;
  const down = y < 0 || (y === 0 && 1 / y < 0);
  const left = x < 0 || (x === 0 && 1 / x < 0);
  const ax = left ? -x : x;
  const ay = down ? -y : y;
  let angle: number;
  if (ay === 0) angle = left ? Math.PI : 0;
  else if (ax === 0) angle = HALF_PI;
  else if (ax === Infinity || ay === Infinity) {
    if (ax !== ay) angle = ay === Infinity ? HALF_PI : left ? Math.PI : 0;
    else angle = left ? 3 * (Math.PI / 4) : Math.PI / 4;
  } else angle = angleOf(ay, ax, left);
  return down ? -angle : angle;
}

export function exp(x: number): number {
  if (x !== x) return NaN;
  if (x > 709.782712893384) return Infinity;
  if (x < -745.1332191019412) return 0;
  const k = Math.floor(x * Math.LOG2E + 0.5);
  const high = x - k * 0.6931471803691238;
  const low = k * 1.9082149292705877e-10;
  const r = high - low;
  const c = r - expRest(r * r);
  return timesTwoTo(1 - (low - (r * c) / (2 - c) - high), k);
}

export function log(x: number): number {
  if (!(x > 0)) return x === 0 ? -Infinity : NaN;
  if (x === Infinity) return x;
  let k = normalize(x);
  let m = part.head;
  if (m > Math.SQRT2) {
    m *= 0.5;
    k += 1;
  }
  const f = m - 1;
  const s = f / (2 + f);
  const z = s * s;
  const w = z * z;
  const rest =
    w * (0.3999999999940942 + w * (0.22222198432149784 + w * 0.15313837699209373)) +
    z * (0.6666666666666735 + w * (0.2857142874366239 + w * (0.1818357216161805 + w * 0.14798198605116586)));
  const half = 0.5 * f * f;
  return k * 0.6931471803691238 - (half - (s * (half + rest) + k * 1.9082149292705877e-10) - f);
}

/** Like `Math.pow`: anything to the power 0 is 1, and 1 to an infinite power is NaN. */
export function pow(x: number, y: number): number {
  if (y === 0) return 1;
  if (x !== x || y !== y) return NaN;
  const whole = Math.floor(y) === y;
  const odd = whole && y % 2 !== 0;
  const ax = x < 0 ? -x : x;
  if (y === Infinity || y === -Infinity) {
    if (ax === 1) return NaN;
    return ax > 1 === y > 0 ? Infinity : 0;
  }
  if (ax === 0 || ax === Infinity) {
    const size = (ax === 0) === y > 0 ? 0 : Infinity;
    return odd && (x < 0 || 1 / x < 0) ? -size : size;
  }
  if (x < 0 && !whole) return NaN;
  const size = ax === 1 ? 1 : powOf(ax, y);
  return odd && x < 0 ? -size : size;
}

export function hypot(x: number, y: number): number {
  let a = Math.abs(x);
  let b = Math.abs(y);
  if (a === Infinity || b === Infinity) return Infinity;
  if (a < b) {
    const kept = a;
    a = b;
    b = kept;
  }
  if (b === 0) return a;
  if (a > 1e150) return hypot(a * DOWN_600, b * DOWN_600) * UP_600;
  if (b < 1e-140) return a > 1e-120 ? a : hypot(a * UP_600, b * UP_600) * DOWN_600;
  const h = Math.sqrt(a * a + b * b);
  // The square root of a rounded sum can be one digit off, so correct it once by the error of h².
  if (h <= 2 * b) {
    const over = h - b;
    return h - (a * (2 * over - a) + (over - 2 * (a - b)) * over) / (2 * h);
  }
  const over = h - a;
  return h - (2 * over * (a - 2 * b) + (4 * over - b) * b + over * over) / (2 * h);
}

/** Holds the two-part results of the helpers below, so that they don't allocate during a tick. */
const part = { head: 0.1, tail: 0.1 };

/** The upper half of x's bits. The product of two such halves is exact. */
function upper(x: number): number {
  const c = 134217729 * x;
  return c - (c - x);
}

/**
 * Subtracts the nearest multiple of π/2 from x, leaving the rest in `part`. Returns the multiple; only its last two
 * bits matter.
 */
function reduce(x: number): number {
  const ax = x < 0 ? -x : x;
  if (ax <= 0.7853981633974483) {
    part.head = x;
    part.tail = 0;
    return 0;
  }
  if (!(ax < 1647099)) return reduceLarge(x);
  const n = Math.floor(x * 0.6366197723675814 + 0.5);
  let r = x - n * 1.5707963267341256;
  let w = n * 6.077100506506192e-11;
  let nearest = r - w;
  // Near a multiple the first digits cancel out: take more digits of π/2.
  if (Math.abs(nearest) < ax * 1.52587890625e-5) {
    let t = r;
    w = n * 6.077100506303966e-11;
    r = t - w;
    w = n * 2.0222662487959506e-21 - (t - r - w);
    nearest = r - w;
    if (Math.abs(nearest) < ax * 1.7763568394002505e-15) {
      t = r;
      w = n * 2.0222662487111665e-21;
      r = t - w;
      w = n * 8.4784276603689e-32 - (t - r - w);
      nearest = r - w;
    }
  }
  part.head = nearest;
  part.tail = r - nearest - w;
  return n;
}

/** Argument reduction for very large angles, in integer arithmetic. No game reaches them. */
function reduceLarge(x: number): number {
  if (x - x !== 0) {
    part.head = NaN;
    part.tail = 0;
    return 0;
  }
  const precision = BigInt(TWO_OVER_PI_BITS);
  const one = BigInt(1) << precision;
  const exact = x < 1152921504606846976 && x > -1152921504606846976 ? BigInt(x * 8589934592) : BigInt(x) << BigInt(33);
  const turns = (exact * BigInt(TWO_OVER_PI)) >> BigInt(33);
  const nearest = (turns + (one >> BigInt(1))) >> precision;
  const rest = (turns - (nearest << precision)) >> (precision - BigInt(160));
  const angle = (rest * BigInt(HALF_PI_128)) >> BigInt(128);
  const scale = 6.842277657836021e-49;
  part.head = Number(angle) * scale;
  part.tail = Number(angle - BigInt(part.head / scale)) * scale;
  return Number(BigInt.asUintN(2, nearest));
}

function sinNear0(x: number, low: number): number {
  const z = x * x;
  const cube = z * x;
  const rest =
    0.00833333333332249 +
    z *
      (-0.0001984126982985795 +
        z * (0.0000027557313707070068 + z * (-2.5050760253406863e-8 + z * 1.58969099521155e-10)));
  return x - (z * (0.5 * low - cube * rest) - low + cube * 0.16666666666666632);
}

function cosNear0(x: number, low: number): number {
  const z = x * x;
  const w = z * z;
  const rest =
    z * (0.0416666666666666 + z * (-0.001388888888887411 + z * 0.00002480158728947673)) +
    w * w * (-2.7557314351390663e-7 + z * (2.087572321298175e-9 + z * -1.1359647557788195e-11));
  const half = 0.5 * z;
  const first = 1 - half;
  return first + (1 - first - half + (z * rest - x * low));
}

/** tan, or −1/tan when `flipped`. */
function tanNear0(angle: number, angleLow: number, flipped: boolean): number {
  let x = angle;
  let low = angleLow;
  const negative = x < 0;
  const large = x >= 0.67434 || x <= -0.67434;
  if (large) {
    if (negative) {
      x = -x;
      low = -low;
    }
    x = 0.7853981633974483 - x + (3.061616997868383e-17 - low);
    low = 0;
  }
  const z = x * x;
  const w = z * z;
  const odd =
    0.13333333333320124 +
    w *
      (0.021869488294859542 +
        w *
          (0.0035920791075913124 +
            w * (0.0005880412408202641 + w * (0.00007817944429395571 + w * -0.000018558637485527546))));
  const even =
    z *
    (0.05396825397622605 +
      w *
        (0.0088632398235993 +
          w *
            (0.0014562094543252903 +
              w * (0.0002464631348184699 + w * (0.00007140724913826082 + w * 0.00002590730518636337)))));
  const cube = z * x;
  const rest = low + z * (cube * (odd + even) + low) + 0.3333333333333341 * cube;
  const sum = x + rest;
  if (large) {
    const v = flipped ? -1 : 1;
    const size = v - 2 * (x - ((sum * sum) / (sum + v) - rest));
    return negative ? -size : size;
  }
  if (!flipped) return sum;
  const sumHigh = upper(sum);
  const sumLow = rest - (sumHigh - x);
  const quotient = -1 / sum;
  const high = upper(quotient);
  return high + quotient * (1 + high * sumHigh + high * sumLow);
}

/** (asin(s) − s) / s for s² = z. */
function asinRest(z: number): number {
  const p =
    z *
    (0.16666666666666666 +
      z *
        (-0.3255658186224009 +
          z *
            (0.20121253213486293 +
              z * (-0.04005553450067941 + z * (0.0007915349942898145 + z * 0.00003479331075960212)))));
  return (
    p / (1 + z * (-2.403394911734414 + z * (2.0209457602335057 + z * (-0.6882839716054533 + z * 0.07703815055590194))))
  );
}

/** The angle of a point right of the axis (or, with `left`, of its mirror image), both lengths above 0. */
function angleOf(y: number, x: number, left: boolean): number {
  const q = y / x;
  if (q > 1e17) return HALF_PI;
  if (left && q < 1e-17) return Math.PI;
  // The rounding error of the quotient, computed only where its products are exact.
  let lost = 0;
  if (x > 1e-140 && x < 1e140 && y > 1e-140 && y < 1e140) {
    const qh = upper(q);
    const ql = q - qh;
    const xh = upper(x);
    const xl = x - xh;
    const product = q * x;
    lost = (y - product - (qh * xh - product + qh * xl + ql * xh + ql * xl)) / x;
  }
  // atan(q) = base + atan(t), with t small.
  let base = 0;
  let baseLow = 0;
  let t = q;
  if (q >= 2.4375) {
    base = HALF_PI;
    baseLow = HALF_PI_LOW;
    t = -1 / q;
  } else if (q >= 1.1875) {
    base = 0.982793723247329;
    baseLow = 1.3903311031230998e-17;
    t = (q - 1.5) / (1 + 1.5 * q);
  } else if (q >= 0.6875) {
    base = 0.7853981633974483;
    baseLow = 3.061616997868383e-17;
    t = (q - 1) / (q + 1);
  } else if (q >= 0.4375) {
    base = 0.4636476090008061;
    baseLow = 2.2698777452961687e-17;
    t = (2 * q - 1) / (2 + q);
  }
  const z = t * t;
  const w = z * z;
  const odd =
    z *
    (0.3333333333333293 +
      w *
        (0.14285714272503466 +
          w *
            (0.09090887133436507 + w * (0.06661073137387531 + w * (0.049768779946159324 + w * 0.016285820115365782)))));
  const even =
    w *
    (-0.19999999999876483 +
      w * (-0.11111110405462356 + w * (-0.0769187620504483 + w * (-0.058335701337905735 + w * -0.036531572744216916))));
  const correction = baseLow + lost / (1 + q * q) - t * (odd + even);
  if (left) return Math.PI - (base + (t + (correction - PI_LOW)));
  return base + (t + correction);
}

/** With c = r − expRest(r²), eʳ is 1 + r + r · c / (2 − c). */
function expRest(square: number): number {
  return (
    square *
    (0.16666666666666602 +
      square *
        (-0.0027777777777015593 +
          square * (0.00006613756321437934 + square * (-0.0000016533902205465252 + square * 4.1381367970572385e-8))))
  );
}

/** x ** y for x above 0 and not 1: 2 ** (y · log2 x), the logarithm with some 15 digits to spare. */
function powOf(x: number, y: number): number {
  let k = normalize(x);
  let m = part.head;
  let near = 1;
  let nearLog = 0;
  let nearLogLow = 0;
  if (m >= 1.7320508075688772) {
    m *= 0.5;
    k += 1;
  } else if (m >= 1.224744871391589) {
    near = 1.5;
    nearLog = 0.5849624872207642;
    nearLogLow = 1.350039202129749e-8;
  }
  const u = m - near;
  const v = 1 / (m + near);
  const s = u * v;
  const sHigh = upper(s);
  let high = upper(m + near);
  let low = m - (high - near);
  const sLow = v * (u - sHigh * high - sHigh * low);
  const s2 = s * s;
  const rest =
    s2 *
      s2 *
      (0.5999999999999946 +
        s2 *
          (0.4285714285785502 +
            s2 *
              (0.33333332981837743 +
                s2 * (0.272728123808534 + s2 * (0.23066074577556175 + s2 * 0.20697501780033842))))) +
    sLow * (sHigh + s);
  const square = sHigh * sHigh;
  high = upper(3 + square + rest);
  low = rest - (high - 3 - square);
  const a = sHigh * high;
  const b = sLow * high + low * s;
  const sumHigh = upper(a + b);
  const sumLow = b - (sumHigh - a);
  const logHigh = 0.9617967009544373 * sumHigh;
  const logLow = -7.028461650952758e-9 * sumHigh + sumLow * 0.9617966939259756 + nearLogLow;
  const log2High = upper(logHigh + logLow + nearLog + k);
  const log2Low = logLow - (log2High - k - nearLog - logHigh);

  const rough = y * log2High;
  if (rough > 1100) return Infinity;
  if (rough < -1100) return 0;
  const yHigh = upper(y);
  const powerLow = (y - yHigh) * log2High + y * log2Low;
  let powerHigh = yHigh * log2High;
  const whole = Math.floor(powerLow + powerHigh + 0.5);
  powerHigh -= whole;
  const t = upper(powerLow + powerHigh);
  const e = t * 0.6931471824645996;
  const f = (powerLow - (t - powerHigh)) * Math.LN2 + t * -1.904654299957768e-9;
  const z = e + f;
  const zLow = f - (z - e);
  const c = z - expRest(z * z);
  return timesTwoTo(1 - ((z * c) / (c - 2) - (zLow + z * zLow) - z), whole);
}

/** Splits a positive x into `part.head` · 2ᵏ with `head` in [1, 2), and returns k. */
function normalize(x: number): number {
  let m = x;
  let k = 0;
  for (; m >= UP_64; k += 64) m *= DOWN_64;
  for (; m >= 256; k += 8) m *= 0.00390625;
  for (; m >= 2; k += 1) m *= 0.5;
  for (; m < DOWN_64; k -= 64) m *= UP_64;
  for (; m < 0.00390625; k -= 8) m *= 256;
  for (; m < 1; k -= 1) m *= 2;
  part.head = m;
  return k;
}

/** x · 2ᵏ, rounded once. */
function timesTwoTo(x: number, k: number): number {
  let left = k;
  let result = x;
  if (left > 1000) {
    result *= UP_1000;
    left -= 1000;
  } else if (left < -1000) {
    result *= DOWN_1000;
    left += 1000;
  }
  let factor = 1;
  for (; left >= 64; left -= 64) factor *= UP_64;
  for (; left >= 8; left -= 8) factor *= 256;
  for (; left > 0; left -= 1) factor *= 2;
  for (; left <= -64; left += 64) factor *= DOWN_64;
  for (; left <= -8; left += 8) factor *= 0.00390625;
  for (; left < 0; left += 1) factor *= 0.5;
  return result * factor;
}

/** The number of bits of 2/π, enough to reduce the largest double. */
const TWO_OVER_PI_BITS = 1216;
const TWO_OVER_PI =
  '0x' +
  'a2f9836e4e441529fc2757d1f534ddc0db6295993c439041fe5163abdebbc561b7246e3a424dd2e006492eea09d1921cfe1d' +
  'eb1cb129a73ee88235f52ebb4484e99c7026b45f7e413991d639835339f49c845f8bbdf9283b1ff897ffde05980fef2f118b' +
  '5a0a6d1f6d367ecf27cb09b74f463f669e5fea2d7527bac7ebe5f17b3d0739f78a5292ea6bfb5fb11f8d5d0856033046fc7b' +
  '6bab';
/** π/2 · 2¹²⁸. */
const HALF_PI_128 = '0x1921fb54442d18469898cc51701b839a2';
