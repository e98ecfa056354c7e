import { type Dice, diceOf } from '../support/dice';
import type { Counts } from './tally';

export type RequestFault = (typeof LINE_FAULTS)[number] | (typeof LONG_FAULTS)[number] | (typeof KILLS)[number];

const LINE_FAULTS = [
  'request lost',
  'answer lost',
  'request slow',
  'answer slow',
  'refused with 429',
  'refused with 503',
  'failed with 500 after it was handled',
  'token expired',
] as const;
/** For requests that decide something: the app waits until its own timeout, or the player until the answer. */
const LONG_FAULTS = ['answered after the timeout', 'handled after the timeout', 'left while it was sent'] as const;
const KILLS = [
  'killed before the request arrived',
  'killed before the answer arrived',
  'killed soon after the answer',
] as const;

/** The requests that move money, store a message or a score, or keep the session. They get most of the bad luck. */
const DECIDING = /^POST .*\/(withdrawal\/request|gifts|join|start|submit|messages|refresh_token)$/;
/** Those that the player waits for, or that carry an id, so that the service knows one that comes late. */
const SENT = /^POST .*\/(withdrawal\/request|gifts|join|submit|messages)$/;
const WITH_ID = /^POST .*\/(withdrawal\/request|gifts|submit|messages)$/;

const SHARES = {
  deciding: 0.6,
  writing: 0.25,
  reading: 0.14,
  long: 0.4,
  killDeciding: 0.3,
  killOther: 0.06,
  kill: 0.25,
  /** In the first moments of the game-over sheet. */
  sheet: 0.4,
  press: 0.25,
  socket: 0.3,
  outage: 0.5,
  clock: 0.4,
} as const;

/** Which faults hit, and when. Each step of a round has dice of its own. */
export class BadLuck {
  dice: Dice = diceOf('');
  /** No fault hits while it is calm. */
  isCalm = true;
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
    const isDeciding = DECIDING.test(route);
    const share = isDeciding ? SHARES.deciding : route.startsWith('GET') ? SHARES.reading : SHARES.writing;
    if (this.isCalm) return null;
    if (this.outage?.test(route)) return 'request lost';
    if (!dice.chance(route, share)) return null;
    if (dice.chance(`kill ${route}`, isDeciding ? SHARES.killDeciding : SHARES.killOther)) {
      return dice.pick(route, KILLS);
    }
    if (!SENT.test(route) || !dice.chance(`long ${route}`, SHARES.long)) return dice.pick(route, LINE_FAULTS);
    const fault = dice.pick(route, LONG_FAULTS);
    return fault === 'handled after the timeout' && !WITH_ID.test(route) ? 'answered after the timeout' : fault;
  }

  strikes(what: 'kill' | 'sheet' | 'press' | 'socket' | 'outage' | 'clock'): boolean {
    return !this.isCalm && this.dice.chance(what, SHARES[what]);
  }

  hit(kind: string, where = ''): void {
    this.counts.faults.add(kind);
    if (DECIDING.test(where)) this.counts.notes.add('faults on a request for money, a score, a message or a token');
    this.story.push(`${kind} ${where}`);
  }
}
