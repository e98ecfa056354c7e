import type { createHash, randomUUID } from 'node:crypto';

import type config from '../../../app.config';
import type { nativeFacts } from '../nativeFacts';
import type { Network } from '../network';

/**
 * What this folder needs of the world outside. It runs in the app's own global scope, so that its arrays, errors and
 * promises are of the app's kind, and that scope has nothing of Node.
 */
export type Host = {
  readonly Buffer: typeof Buffer;
  readonly createHash: typeof createHash;
  readonly randomUUID: typeof randomUUID;
  readonly queueMicrotask: typeof queueMicrotask;
  readonly facts: typeof nativeFacts;
  readonly config: typeof config;
  readonly network: Network;
  /** The phone's clock when the app was started. */
  readonly startedAt: number;
  readonly device: Device;
  readonly owner: Owner;
  readonly storage: Storage;
  openDatabase(path: string): (source: string, values: unknown[]) => { names: string[]; rows: unknown[][] };
  /** The app asks something of the phone or its owner. */
  asked(what: string, details?: unknown): void;
  /** The app threw something and nothing caught it, or it logged an error. */
  failed(error: Thrown): void;
};

export type Device = {
  readonly width: number;
  readonly height: number;
  isOnline: boolean;
  state: 'active' | 'background';
  /** What has started the app. */
  link: string | null;
  push: Push | null;
};

export type Push = { readonly title: string; readonly body: string; readonly data: object };

/** What the phone's owner has set up, and does when the app asks. */
export type Owner = {
  /** "none" is a phone without a sensor. Any other word is the error with which a prompt ends. */
  biometrics: 'none' | 'match' | 'user_cancel' | 'lockout' | 'not_available';
  /** What they choose in the library. With nothing they cancel. */
  picks: object[];
  /** The newest over-the-air update. Without one such updates are off. It counts from the next start. */
  update: string | null;
  updateTakesMs: number;
};

/** What stays on the phone when the app ends. */
export type Storage = {
  readonly secrets: Map<string, string>;
  readonly files: Map<string, Buffer>;
  downloadedUpdate: string | null;
};

export type Thrown = {
  readonly message?: string;
  readonly stack?: string | readonly { readonly methodName: string; readonly lineNumber: number }[];
};

export const { host } = globalThis as unknown as { host: Host };
