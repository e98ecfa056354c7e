const SERVICE_WAIT_MS = 5000;

/** Waits for a call, but on a network that swallows everything the player is not kept any longer for its sake. */
export async function waitForService(call: Promise<unknown>): Promise<void> {
  await Promise.race([call, new Promise((resolve) => setTimeout(resolve, SERVICE_WAIT_MS))]);
}
