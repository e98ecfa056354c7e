/** Push through a browser's service worker. The phone has none, so everything here answers "unsupported". */

export type WebPushStatus = {
  readonly supported: boolean;
  readonly permission: string;
  readonly subscribed: boolean;
  readonly requiresInstall: boolean;
  readonly serverConfigured: boolean;
};

/**
 * One object answers both getWebPushStatus and enableWebPush, so a change to it would show in
 * every later answer.
 */
const UNSUPPORTED: WebPushStatus = {
  supported: false,
  permission: 'unsupported',
  subscribed: false,
  requiresInstall: false,
  serverConfigured: false,
};

export const isWebPushSupported = () => false;
export const webPushRequiresInstall = () => false;
export const getWebPushStatus = async () => UNSUPPORTED;
/**
 * Enabling resolves with the unsupported status and does not reject, so a caller must read the
 * status to learn that nothing was enabled. The token is ignored.
 */
export const enableWebPush = async (_token: string) => UNSUPPORTED;
export const syncWebPush = async (_token: string) => false;
export const disableWebPush = async (_token: string) => {};

export const webPush = {
  isWebPushSupported,
  webPushRequiresInstall,
  getWebPushStatus,
  enableWebPush,
  syncWebPush,
  disableWebPush,
};
