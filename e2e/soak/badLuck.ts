import { type Dice, diceOf } from './dice';
import type { Counts } from './tally';

export type RequestFault = (typeof LINE_FAULTS)[number] | (typeof KILLS)[number];

const LINE_FAULTS = [
  'request lost',
  'answer lost',
  'request slow',
  'answer slow',
  'refused with 429',
  'refused with 503',
  'token expired',
] as const;
const KILLS = ['killed before the request arrived', 'killed before the answer arrived'] as const;

/** The requests that move money, store a message or a score, or keep the session. They get most of the bad luck. */
const DECIDING = /^POST .*\/(withdrawal\/request|gifts|join|start|submit|messages|refresh_token)$/;

const SHARES = {
  deciding: 0.6,
  writing: 0.25,
  reading: 0.14,
  kill: 0.25,
  press: 0.25,
  socket: 0.3,
  outage: 0.5,
} as const;

/** Which faults hit, and when. Each step of a round has dice of its own. */
export class BadLuck {
  dice: Dice = diceOf('');
  /** No fault hits while it is calm. */
  isCalm = true;
  /** The requests at which the app may be killed. */
  killsAt: RegExp | null = null;
  /** The requests that are all lost for the rest of this step. */
  outage: RegExp | null = null;
  /** The faults of this step, for the report of a failure. */
  story: string[] = [];

  constructor(private readonly counts: Counts) {}

  beginStep(seed: number, step: number): void {
    this.dice = diceOf(`${seed} ${step}`);
    this.story = [];
    this.outage = null;
  }

  /** `route` is a method and a path without its ids. */
  faultFor(route: string): RequestFault | null {
    const { dice } = this;
    const share = DECIDING.test(route) ? SHARES.deciding : route.startsWith('GET') ? SHARES.reading : SHARES.writing;
    if (this.isCalm) return null;
    if (this.outage?.test(route)) return 'request lost';
    if (!dice.chance(route, share)) return null;
    if (this.killsAt?.test(route) && dice.chance(`kill ${route}`, SHARES.kill)) return dice.pick(route, KILLS);
    return dice.pick(route, LINE_FAULTS);
  }

  strikes(what: 'kill' | 'press' | 'socket' | 'outage'): boolean {
    return !this.isCalm && this.dice.chance(what, SHARES[what]);
  }

  hit(kind: string, where = ''): void {
    this.counts.faults.add(kind);
    if (DECIDING.test(where)) this.counts.notes.add('faults on a request for money, a score, a message or a token');
    this.story.push(`${kind} ${where}`);
  }
}
