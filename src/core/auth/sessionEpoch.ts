type Session = {
  readonly isLoggedIn: boolean;
  readonly user?: { readonly id?: string } | null;
  readonly supportView?: { readonly ticketRef: string } | null;
};

let epoch = 0;
let owner: string | null = null;

/**
 * Grows whenever the signed-in user changes or the session ends. Work remembers the epoch it began in;
 * what comes back in another one belongs to someone else's session and is dropped.
 */
export function sessionEpoch(): number {
  return epoch;
}

/** The store's first listener: nobody may see a new session under the old number. */
export function followSession(session: Session): void {
  const next = ownerOf(session);
  if (next === owner) return;
  owner = next;
  epoch += 1;
}

function ownerOf({ isLoggedIn, user, supportView }: Session): string | null {
  if (!isLoggedIn) return null;
  // The user record arrives during a support view; that is no change of session.
  return supportView ? `support ${supportView.ticketRef}` : `user ${user?.id ?? ''}`;
}
