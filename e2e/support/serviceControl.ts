import type { Page } from '@playwright/test';

import { startLocalService } from '../../tools/localService';

/** What the next calls that match a method and path meet. */
type Fault = {
  path: string;
  method?: string;
  times?: number;
  delay_ms?: number;
  status?: number;
  body?: unknown;
  headers?: Record<string, string>;
  lost?: 'request' | 'answer';
};

type AttemptVerdict = { user_id: string; score?: number; checked?: boolean; refusal?: string };

type SeenRequest = { method: string; path: string; headers: Record<string, string>; body: unknown; status: number };

/** A journey's hand on its local service: what happens behind the player's back. */
export class ServiceControl {
  #running: Awaited<ReturnType<typeof startLocalService>> | null;
  readonly origin: string;

  constructor(running: Awaited<ReturnType<typeof startLocalService>>) {
    this.#running = running;
    this.origin = running.origin;
  }

  async stop(): Promise<void> {
    await this.#running?.stop();
    this.#running = null;
  }

  /** Comes back under the same address. */
  async start(): Promise<void> {
    this.#running ??= await startLocalService(Number(new URL(this.origin).port));
  }

  /** Back to the seed, as of `now` when given: the programme and the players' past then fit that time. */
  async reset(now?: string): Promise<void> {
    await this.start();
    await this.call('POST', '/reset', { now });
  }

  /** The seed of a player with two years of use, in a community of 5,000. */
  async resetHeavy(): Promise<void> {
    await this.start();
    await this.call('POST', '/reset', { heavy: true });
  }

  next = (fault: Fault) => this.call('POST', '/next', fault);
  clearFaults = () => this.call('DELETE', '/next');
  forward = (seconds: number) => this.call('POST', '/clock', { forward_seconds: seconds });
  setClock = (now: string) => this.call('POST', '/clock', { now });
  /** Lets time pass in the service and on the page alike. The page's clock must be installed. */
  async skip(page: Pick<Page, 'clock'>, seconds: number): Promise<void> {
    await this.forward(seconds);
    await page.clock.fastForward(seconds * 1000);
  }
  platform = (state: Record<string, unknown>) => this.call('POST', '/platform', state);
  async demoAccount(): Promise<{ email: string; password: string }> {
    const { accounts } = (await this.call('GET', '/accounts')) as { accounts: [{ email: string; password: string }] };
    return accounts[0];
  }

  /** A session as a sign-in on that device gives it. */
  session = (device_id: string, email?: string) =>
    this.call('POST', '/session', { device_id, email }) as Promise<{
      access_token: string;
      refresh_token: string;
      user: { id: string };
    }>;
  emit = (event: string, data: unknown, email?: string) => this.call('POST', '/emit', { event, data, email });

  /** A started group of this game, open for an hour. Its players (the demo account unless named) have paid. */
  startedGroup = (terms: { slug: string; attempts?: number; emails?: string[] }) =>
    this.call('POST', '/groups', terms) as Promise<{ id: string }>;
  /** People's attempts in a group, oldest first. One that is still open has no verdict. */
  attempts = (groupId: string) => this.call('GET', `/groups/${groupId}/attempts`) as Promise<AttemptVerdict[]>;
  /** Uses up one attempt of a member with this score. */
  score = (groupId: string, email: string, score: number) =>
    this.call('POST', `/groups/${groupId}/score`, { email, score });
  rivals = (settings: { joining?: boolean; strength_percent?: number }) => this.call('POST', '/rivals', settings);

  async requests(path = '*'): Promise<SeenRequest[]> {
    return (await this.call('GET', `/requests?path=${encodeURIComponent(path)}`)) as SeenRequest[];
  }

  /** The last code that was e-mailed to the address. */
  mailedCode = (email: string) => this.#code('/code', email);
  /** The second-factor code of this moment. */
  secondFactor = (email: string) => this.#code('/totp', email);

  async #code(path: string, email: string): Promise<string> {
    return ((await this.call('GET', `${path}?email=${encodeURIComponent(email)}`)) as { code: string }).code;
  }

  /** What a player (the demo account unless named) does on another device. Resolves with the answer's `data`. */
  async api<Data>(method: string, path: string, body?: object, email?: string): Promise<Data> {
    const device_id = `other-device-${email?.split('@')[0] ?? 'demo'}`;
    const { access_token } = await this.session(device_id, email);
    const headers = { authorization: `Bearer ${access_token}`, 'x-api-key': 'Bearer test', device_id };
    const answer = await fetch(this.origin + path, {
      method,
      headers: body ? { ...headers, 'content-type': 'application/json' } : headers,
      body: body && JSON.stringify(body),
    });
    if (!answer.ok) throw new Error(`${method} ${path}: ${answer.status} ${await answer.text()}`);
    return ((await answer.json()) as { data: Data }).data;
  }

  /** Any call of the control address, such as those that an area adds. */
  async call(method: string, path: string, body?: unknown): Promise<unknown> {
    const answer = await fetch(`${this.origin}/__control${path}`, {
      method,
      headers: body === undefined ? {} : { 'content-type': 'application/json' },
      body: body === undefined ? undefined : JSON.stringify(body),
    });
    if (!answer.ok) throw new Error(`${method} ${path}: ${answer.status} ${await answer.text()}`);
    return answer.json();
  }
}
