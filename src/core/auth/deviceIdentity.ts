import { generateUniqueID } from '@/core/text/freshIds';
import { getItem, setItem } from '@/platform/secureStore';

import { readSecureAuthTokens } from './secureRecords';

const DEVICE_ID_KEY = 'qlr_device_id_v1';

let current: string | null = null;
let isProvisional = false;
let loading: Promise<string> | null = null;

/** The device id, synchronously. It is provisional until `ensureDeviceId` has read the stored one. */
export function getDeviceId(): string {
  if (current === null) {
    current = generateUniqueID();
    isProvisional = true;
    void ensureDeviceId();
  }
  return current;
}

/** Resolves with the permanent device id, creating and storing one on the first launch. */
export function ensureDeviceId(): Promise<string> {
  if (current !== null && !isProvisional) return Promise.resolve(current);
  loading ??= load().finally(() => {
    loading = null;
  });
  return loading;
}

async function load(): Promise<string> {
  const stored = await readStoredDeviceId();
  // Without a stored id, keep the provisional one: requests may already have used it.
  const id = stored ?? current ?? generateUniqueID();
  current = id;
  isProvisional = false;
  await writeStoredDeviceId(id);
  return id;
}

async function readStoredDeviceId(): Promise<string | null> {
  const own = await getItem(DEVICE_ID_KEY).catch(() => null);
  return own || (await readSecureAuthTokens())?.deviceId || null;
}

async function writeStoredDeviceId(id: string): Promise<void> {
  try {
    await setItem(DEVICE_ID_KEY, id);
  } catch (error) {
    console.warn({ 'writeStoredDeviceId - err:': error });
  }
}
