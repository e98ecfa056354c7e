import { sleep } from '@/core/time/sleep';

const SERVICE_WAIT_MS = 5000;

/** Waits for a call, but for at most five seconds, so that a dead network doesn't hold the player up. */
export async function waitForService(call: Promise<unknown>): Promise<void> {
  await Promise.race([call, sleep(SERVICE_WAIT_MS)]);
}
