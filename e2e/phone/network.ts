import { Readable } from 'node:stream';
import type { ReadableStream } from 'node:stream/web';
import { setTimeout as sleep } from 'node:timers/promises';

import WebSocket from 'ws';

type Call = { readonly method: string; readonly headers: [string, string][]; readonly body?: string | Uint8Array };

/** An answer that takes longer, on this computer's clock, arrives whenever it does. */
const PATIENCE_MS = 5000;

/** The network that one process of the app sees. */
export class Network {
  readonly #device: { readonly isOnline: boolean };
  readonly #sockets = new Map<number, WebSocket>();
  /** What is on its way, and since when. */
  readonly #pending = new Map<object, number>();
  #hasEnded = false;

  constructor(device: { readonly isOnline: boolean }) {
    this.#device = device;
  }

  /** With the app's process: it hears no more. */
  end(): void {
    this.#hasEnded = true;
    this.cut();
  }

  cut(): void {
    for (const socket of this.#sockets.values()) socket.terminate();
  }

  async settle(): Promise<void> {
    while ([...this.#pending.values()].some((since) => Date.now() - since < PATIENCE_MS)) await sleep(1);
  }

  request(url: string, call: Call) {
    return this.#during(async () => {
      // The service that gives push tokens is played here: nobody outside this computer is asked.
      if (new URL(url).hostname === 'exp.host') {
        const text = JSON.stringify({ data: { expoPushToken: 'ExponentPushToken[phone]' } });
        return { status: 200, headers: [['content-type', 'application/json']] as [string, string][], text };
      }
      const answer = await fetch(url, call as RequestInit);
      return { status: answer.status, headers: [...answer.headers], text: await answer.text() };
    });
  }

  /** Tells each part of the file from that byte on, and the whole file's size. */
  download(url: string, from: number, tell: (bytes: Buffer, size: number) => void): Promise<void> {
    return this.#during(async () => {
      const answer = await fetch(url, { headers: from ? { range: `bytes=${from}-` } : {} });
      if (!answer.ok || !answer.body) throw new Error(`HTTP ${answer.status}`);
      const size = from + Number(answer.headers.get('content-length'));
      for await (const bytes of Readable.fromWeb(answer.body as ReadableStream))
        if (!this.#hasEnded) tell(Buffer.from(bytes), size);
    });
  }

  connect(id: number, url: string, headers: Record<string, string>, emit: (event: string, data: object) => void): void {
    const socket = new WebSocket(url, { headers });
    const tell = (event: string, data: object) => this.#hasEnded || emit(event, { id, ...data });
    this.#sockets.set(id, socket);
    socket.on('open', () => tell('websocketOpen', { protocol: '' }));
    socket.on('message', (data) => tell('websocketMessage', { type: 'text', data: String(data) }));
    socket.on('error', ({ message }) => tell('websocketFailed', { message }));
    socket.on('close', (code, reason) => {
      this.#sockets.delete(id);
      tell('websocketClosed', { code, reason: String(reason) });
    });
    if (!this.#device.isOnline) socket.terminate();
  }

  send(id: number, text: string): void {
    this.#sockets.get(id)?.send(text);
  }

  disconnect(id: number): void {
    this.#sockets.get(id)?.close();
  }

  async #during<Result>(load: () => Promise<Result>): Promise<Result> {
    if (!this.#device.isOnline) throw new Error('Unable to resolve host');
    const work = load();
    this.#pending.set(work, Date.now());
    try {
      return await work;
    } finally {
      this.#pending.delete(work);
      if (this.#hasEnded) await new Promise(() => {});
    }
  }
}
