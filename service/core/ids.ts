import { randomBytes } from 'node:crypto';

/** A record's id, in the form of the real service: 24 hexadecimal digits. */
export function newId(): string {
  return randomBytes(12).toString('hex');
}
