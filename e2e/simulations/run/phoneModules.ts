import { type AxiosAdapter, AxiosError } from 'axios';

import type * as Now from '@/core/device/now';

import type { Reply } from './service';

/** What the phone gives to one start of the app. */
export type Host = {
  after(ms: number, run: () => void): () => void;
  isOnline(): boolean;
  isForeground(): boolean;
  subscribeNetwork(run: () => void): () => void;
  subscribeForeground(run: (isForeground: boolean) => void): () => void;
  /** The service's answer with its Date header, or null when none came. */
  request(method: string, path: string, body: unknown): Promise<(Reply & { readonly date: string }) | null>;
  read(key: string): Promise<string | null>;
  write(key: string, text: string): Promise<void>;
};

type Row = { readonly entityId: string };

/** A slow phone's frame: at most this much time of a ticking game passes in one. */
const FRAME_MS = 66;

// These keep nothing of the player, and loading them takes longer than all of ours.
const LIBRARIES = ['axios', 'valibot', '@reduxjs/toolkit', 'react', 'react-redux', 'socket.io-client'].map(
  (name): [string, unknown] => [name, jest.requireActual(name)],
);

/** Puts a simulated phone beneath the app's modules that load next. Returns the network. */
export function simulatePhone(host: Host): AxiosAdapter {
  const { after, isOnline, isForeground, subscribeForeground, subscribeNetwork, read, write } = host;
  for (const [name, library] of LIBRARIES) jest.doMock(name, () => library);
  jest.doMock('@/platform/appState', () => ({ isForeground, subscribeForeground }));
  jest.doMock('@/platform/network', () => ({ isOnline, subscribeNetwork }));
  jest.doMock('@/platform/haptics', () => ({ haptic: () => undefined }));
  jest.doMock('@/platform/windowSize', () => ({ shorterWindowSide: () => 360 }));
  jest.doMock('@/play/sound/SoundService', () => ({ SoundService: { play: () => undefined } }));
  jest.doMock('@/platform/secureStore', () => ({ getItem: read, setItem: write, deleteItem: async () => undefined }));
  jest.doMock('@/core/device/backEnd', () => {
    const table = {
      connect: async () => table,
      getAppStoreEntity: async (id: string) => JSON.parse((await read(id)) ?? 'null'),
      createUpdateAppStoreEntity: (row: Row) => write(row.entityId, JSON.stringify(row)),
    };
    return { createBackEnd: () => table };
  });
  jest.doMock('@/play/attempt/timing', () => {
    const { now } = jest.requireActual<typeof Now>('@/core/device/now');
    return {
      deviceTiming: { now, after, frame: (run: (at: number) => void) => after(FRAME_MS, () => run(performance.now())) },
    };
  });

  return async (config) => {
    const { pathname } = new URL(config.url ?? '', config.baseURL);
    const reply = await host.request(String(config.method).toUpperCase(), pathname, JSON.parse(config.data ?? '{}'));
    if (!reply) throw new AxiosError('Network Error', AxiosError.ERR_NETWORK, config);
    const { status, date, body } = reply;
    const response = { status, statusText: '', headers: { date }, config, data: JSON.stringify(body) };
    if (status >= 400) throw new AxiosError('Refused', AxiosError.ERR_BAD_REQUEST, config, null, response);
    return response;
  };
}
