import { randomInt } from 'node:crypto';

/** A record's id, in the form of the real service: 24 hexadecimal digits. */
export function newId(): string {
  return randomHalf() + randomHalf();
}

// `randomInt` draws from a buffer. `randomBytes` asks the system each time, which took almost half of a reset.
function randomHalf(): string {
  return randomInt(2 ** 48 - 1)
    .toString(16)
    .padStart(12, '0');
}
