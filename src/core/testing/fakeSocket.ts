import { io } from 'socket.io-client';

type Sent = { readonly event: string; readonly payload: unknown };

/** For tests: a connected socket that never opens a connection. It acknowledges each event with `acknowledgement`. */
export function fakeSocket() {
  const socket = io('http://localhost', { autoConnect: false, forceNew: true });
  const sent: Sent[] = [];
  const fake = {
    socket,
    sent,
    acknowledgement: { ok: true } as unknown,
    /** An event from the service. */
    receive(event: string, payload?: unknown): void {
      if (event === 'connect' || event === 'disconnect') socket.connected = event === 'connect';
      // A copy, since a listener may remove itself.
      for (const listener of socket.listeners(event).slice()) listener(payload);
    },
  };
  socket.connected = true;
  socket.emit = (event: string, ...[payload, acknowledge]: unknown[]) => {
    sent.push({ event, payload });
    if (typeof acknowledge === 'function') void Promise.resolve().then(() => acknowledge(fake.acknowledgement));
    return socket;
  };
  return fake;
}
