import { io, type Socket } from 'socket.io-client';

import { createServer } from '../server';
import type { Service } from '../service';

type Answer = {
  readonly status: number;
  readonly headers: Headers;
  readonly body: unknown;
  /** What stands in the body at a path such as "data.auth.user". */
  at(path: string): unknown;
  text(path: string): string;
};

export type TestClient = {
  readonly address: string;
  /** The running service itself, for tests that call its rules or read its records. */
  readonly inside: Service;
  /** A call as the app makes it, from the device "phone-1". */
  api(method: string, path: string, body?: unknown, headers?: Record<string, string>): Promise<Answer>;
  control(method: string, path: string, body?: unknown): Promise<Answer>;
  /** The headers of a seeded player's fresh session. */
  session(email?: string, more?: Record<string, unknown>): Promise<{ authorization: string; refresh: string }>;
  /** A connected socket of that session. `close` ends it. */
  connect(authorization: string): Promise<Socket>;
  close(): Promise<void>;
};

/** A service of its own on a free port. */
export async function startService(): Promise<TestClient> {
  const server = await createServer();

  async function call(method: string, path: string, body: unknown, headers: Record<string, string>): Promise<Answer> {
    const answer = await fetch(server.address + path, {
      method,
      headers: { ...(body !== undefined && { 'content-type': 'application/json' }), ...headers },
      ...(body !== undefined && { body: JSON.stringify(body) }),
    });
    const text = await answer.text();
    const parsed: unknown = /^[[{]/.test(text) ? JSON.parse(text) : text;
    const at = (path: string) => path.split('.').reduce<unknown>((value, name) => Object(value)[name], parsed);
    return { status: answer.status, headers: answer.headers, body: parsed, at, text: (where) => String(at(where)) };
  }

  const control: TestClient['control'] = (method, path, body) => call(method, `/__control${path}`, body, {});
  return {
    address: server.address,
    inside: server.service,
    api: (method, path, body, headers = {}) =>
      call(method, path, body, { 'x-api-key': 'Bearer test', device_id: 'phone-1', ...headers }),
    control,
    session: async (email = 'ada@brevanto.test', more = {}) => {
      const answer = await control('POST', '/session', { email, device_id: `${email}-phone`, ...more });
      return { authorization: `Bearer ${answer.text('access_token')}`, refresh: answer.text('refresh_token') };
    },
    connect: async (authorization) => {
      const auth = { token: authorization.replace('Bearer ', '') };
      const socket = io(server.address, { transports: ['websocket'], auth, reconnection: false, forceNew: true });
      await new Promise<void>((resolve, reject) => socket.once('connect', resolve).once('connect_error', reject));
      return socket;
    },
    close: server.close,
  };
}
