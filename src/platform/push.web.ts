/*
 * Answers every push call in a browser without doing anything: the permission reads "unavailable"
 * and can't be asked for again, the token is empty, and each subscription still returns a function
 * to end it, so callers need no branch for the platform.
 */
import type { PushPermission, PushTap } from './push';

/** Push is not available in a browser. */
const UNAVAILABLE: PushPermission = { status: 'unavailable', canAskAgain: false };

export const readPushPermission = async () => UNAVAILABLE;
export const askPushPermission = async () => UNAVAILABLE;
export const fetchPushToken = async () => '';
export const subscribeDeviceToken = () => () => {};
export const listForegroundPushes = () => {};
export const createPushChannel = async () => {};
export const subscribePushTaps = () => () => {};
export const lastPushTap = async (): Promise<PushTap | null> => null;
export const forgetLastPushTap = async () => {};
