import { createListeners } from '@/core/listeners';

import { userIdOf } from './userId';

type Session = {
  readonly isLoggedIn: boolean;
  readonly user?: { readonly id?: string; readonly _id?: string } | null;
  readonly supportView?: { readonly ticketRef: string } | null;
};

let epoch = 0;
const epochListeners = createListeners();
/** Whose session it is; null while nobody is signed in. */
let owner: { readonly userId: string; readonly supportView: string } | null = null;

/**
 * Grows whenever the signed-in user changes or the session ends. Work remembers the epoch it began in;
 * what comes back in another one belongs to someone else's session and is dropped. A sign-in makes a new epoch too: for work
 * that it should not disturb there is `watchSession`.
 */
export function sessionEpoch(): number {
  return epoch;
}

/** Calls back whenever the epoch has grown, and returns the unsubscribe function. */
export const onNewSession = epochListeners.add;

/** The signed-in player's id for code without the store; empty when nobody's is known. */
export function sessionUserId(): string {
  return owner?.userId ?? '';
}

/**
 * Call it before waiting; the returned check tells whether the player who was signed in then has left since. Work that
 * began with nobody signed in holds nobody's data, so a sign-in does not make it late.
 */
export function watchSession(): () => boolean {
  const began = owner ? epoch : null;
  return () => began !== null && began !== epoch;
}

/**
 * Updates the epoch from the auth state. It must be the store's first listener, so that the others see the new epoch.
 */
export function followSession(session: Session): void {
  const next = ownerOf(session);
  const isNew = !isSameOwner(owner, next);
  if (isNew) epoch += 1;
  owner = next;
  if (isNew) epochListeners.tell();
}

function ownerOf({ isLoggedIn, user, supportView }: Session): typeof owner {
  if (!isLoggedIn) return null;
  // A support view learns its user's id later, which must not count as a new session.
  if (supportView) return { userId: '', supportView: supportView.ticketRef };
  return { userId: userIdOf(user), supportView: '' };
}

function isSameOwner(before: typeof owner, after: typeof owner): boolean {
  if (!before || !after) return before === after;
  if (before.supportView !== after.supportView) return false;
  // A session restored without its user record learns the id a moment later.
  return before.userId === after.userId || before.userId === '';
}
