import { now } from '@/core/device/now';
import { randomBytes } from '@/platform/random';

/** A random id from a cryptographic source, because a device id made with it can restore a session. */
export function generateUniqueID(): string {
  const digits = hex(randomBytes(16));
  return [0, 8, 12, 16, 20].map((start, i, starts) => digits.slice(start, starts[i + 1])).join('-');
}

/** 24 hexadecimal digits that begin with the time, so ids sort by their age. */
export function generateObjectID(): string {
  const seconds = Math.floor(now() / 1000);
  return seconds.toString(16).padStart(8, '0') + hex(randomBytes(8));
}

function hex(bytes: Uint8Array): string {
  return Array.from(bytes, (byte) => byte.toString(16).padStart(2, '0')).join('');
}
