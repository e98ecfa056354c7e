import { Readable } from 'node:stream';
import type { ReadableStream } from 'node:stream/web';
import { setTimeout as sleep } from 'node:timers/promises';

import WebSocket from 'ws';

type Answer = { readonly status: number; readonly headers: Record<string, string>; readonly text: string };
type Call = {
  readonly method: string;
  readonly headers: [string, string][];
  readonly body?: string | Uint8Array<ArrayBuffer>;
};
type Download = {
  begin(isRest: boolean): void;
  part(bytes: Buffer, total: number): void;
  end(failure?: string): void;
};

/** An answer that takes longer on this computer's clock reaches the phone later on its own. */
const PATIENCE_MS = 5000;

/** The network that one process of the app sees. */
export class Network {
  readonly #device: { readonly isOnline: boolean };
  readonly #sockets = new Map<number, WebSocket>();
  /** The requests that are on their way, and since when. */
  readonly #pending = new Map<object, number>();
  #hasEnded = false;

  constructor(device: { readonly isOnline: boolean }) {
    this.#device = device;
  }

  /** With the app's process: nothing that still arrives is told. */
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

  /** Tells the answer, or nothing when there is none. */
  async request(url: string, call: Call, tell: (answer?: Answer) => void): Promise<void> {
    const answer = this.#device.isOnline ? await this.#during(ask(url, call)).catch(() => undefined) : undefined;
    if (!this.#hasEnded) tell(answer);
  }

  /** Returns the function that stops it. */
  download(url: string, from: number, tell: Download): () => void {
    const stop = new AbortController();
    const load = async () => {
      if (!this.#device.isOnline) throw new Error('Unable to resolve host');
      const answer = await fetch(url, { headers: from ? { range: `bytes=${from}-` } : {}, signal: stop.signal });
      if (!answer.ok || !answer.body) throw new Error(`HTTP ${answer.status}`);
      const isRest = answer.status === 206;
      const total = Number(answer.headers.get('content-length')) + (isRest ? from : 0);
      if (!this.#hasEnded) tell.begin(isRest);
      for await (const bytes of Readable.fromWeb(answer.body as ReadableStream))
        if (!this.#hasEnded) tell.part(Buffer.from(bytes), total);
    };
    const end = (failure?: string) => this.#hasEnded || tell.end(failure);
    this.#during(load()).then(
      () => end(),
      (error) => end(stop.signal.aborted ? undefined : String(error)),
    );
    return () => stop.abort();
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

  async #during<Result>(work: Promise<Result>): Promise<Result> {
    this.#pending.set(work, Date.now());
    try {
      return await work;
    } finally {
      this.#pending.delete(work);
    }
  }
}

async function ask(url: string, call: Call): Promise<Answer> {
  // The service that gives push tokens is played here: nobody outside this computer is asked.
  if (new URL(url).hostname === 'exp.host') {
    const { deviceToken } = JSON.parse(String(call.body)) as { deviceToken: string };
    const text = JSON.stringify({ data: { expoPushToken: `ExponentPushToken[${deviceToken}]` } });
    return { status: 200, headers: { 'content-type': 'application/json' }, text };
  }
  const answer = await fetch(url, call);
  return { status: answer.status, headers: Object.fromEntries(answer.headers), text: await answer.text() };
}
