import { io, type Socket } from 'socket.io-client';

export type SocketOptions = {
  readonly baseUrl: string;
  /** Asked at each attempt, so a token that was renewed meanwhile is the one presented. */
  readonly token: () => string;
  /** Looks for a new token; false when there is none. */
  readonly renewToken: () => Promise<boolean>;
  readonly deviceId: string;
  readonly devicePlatform: string;
};

const TIMEOUT_MS = 12_000;
const FIRST_DELAY_MS = 1000;
const LONGEST_DELAY_MS = 10_000;

/** A connection that the caller opens, and that then comes back by itself until `closeSocket`. */
export function createSocket({ baseUrl, token, renewToken, deviceId, devicePlatform }: SocketOptions): Socket {
  const socket = io(baseUrl, {
    path: '/socket.io',
    transports: ['websocket'],
    timeout: TIMEOUT_MS,
    withCredentials: false,
    reconnectionDelay: FIRST_DELAY_MS,
    reconnectionDelayMax: LONGEST_DELAY_MS,
    autoConnect: false,
    forceNew: true,
    auth: (present) =>
      present({
        ...(token() && { token: token() }),
        ...(deviceId && { device_id: deviceId }),
        ...(devicePlatform && { device_platform: devicePlatform }),
      }),
  });

  // The client gives up where the service itself refused or ended the connection; the next token may be welcome.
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
  // The token may have grown old while the app asked for nothing else.
  socket.on('connect_error', async () => {
    if (!socket.active && !isRenewed) isRenewed = await renewToken();
  });
  socket.on('connect_error', comeBack);
  socket.on('disconnect', comeBack);
  return socket;
}

export function closeSocket(socket: Socket): void {
  socket.off();
  if (socket.io.engine?.readyState !== 'opening') {
    socket.disconnect();
    return;
  }
  // A phone can't close a connection that is still opening.
  const stop = () => socket.disconnect();
  socket.once('connect', stop);
  socket.once('connect_error', stop);
}
