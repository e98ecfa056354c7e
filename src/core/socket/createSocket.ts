import { io, type Socket } from 'socket.io-client';

import { followChannel, noteNews } from '@/core/api/news';

export type SocketOptions = {
  readonly baseUrl: string;
  /** Called for each connection attempt, so the handshake always carries the current token. */
  readonly token: () => string;
  /** Replaces the token that was refused; false when that failed. */
  readonly renewToken: (refused: string) => Promise<boolean>;
  readonly deviceId: string;
  readonly devicePlatform: string;
};

const TIMEOUT_MS = 12_000;
const FIRST_DELAY_MS = 1000;
const LONGEST_DELAY_MS = 10_000;

/** Creates a socket that the caller connects. It then reconnects by itself until `closeSocket`. */
export function createSocket({ baseUrl, token, renewToken, deviceId, devicePlatform }: SocketOptions): Socket {
  let presented = '';
  const socket = io(baseUrl, {
    path: '/socket.io',
    transports: ['websocket'],
    timeout: TIMEOUT_MS,
    withCredentials: false,
    reconnectionDelay: FIRST_DELAY_MS,
    reconnectionDelayMax: LONGEST_DELAY_MS,
    autoConnect: false,
    forceNew: true,
    auth: (present) => {
      presented = token();
      present({
        ...(presented && { token: presented }),
        ...(deviceId && { device_id: deviceId }),
        ...(devicePlatform && { device_platform: devicePlatform }),
      });
    },
  });

  socket.onAny(noteNews);
  socket.on('connect', () => followChannel(true));
  socket.on('disconnect', () => followChannel(false));

  // Socket.IO does not reconnect after the server refuses or closes the connection. Retry: a new token may work.
  let refusals = 0;
  let isRenewed = false;
  const comeBack = () => {
    if (socket.active) return;
    const delay = Math.min(FIRST_DELAY_MS * 2 ** refusals, LONGEST_DELAY_MS);
    refusals += 1;
    setTimeout(() => {
      const isClosed = !socket.listeners('connect_error').includes(comeBack);
      if (!isClosed && !socket.active) socket.connect();
    }, delay);
  };
  socket.on('connect', () => {
    refusals = 0;
    isRenewed = false;
  });
  // The token may have expired while the app made no HTTP request that would have refreshed it.
  socket.on('connect_error', async () => {
    if (!socket.active && !isRenewed) isRenewed = await renewToken(presented);
  });
  socket.on('connect_error', comeBack);
  socket.on('disconnect', comeBack);
  return socket;
}

export function closeSocket(socket: Socket): void {
  socket.off();
  followChannel(false);
  if (socket.io.engine?.readyState !== 'opening') {
    socket.disconnect();
    return;
  }
  // On a phone, a WebSocket can't be closed while it is still opening.
  const stop = () => socket.disconnect();
  socket.once('connect', stop);
  socket.once('connect_error', stop);
}
