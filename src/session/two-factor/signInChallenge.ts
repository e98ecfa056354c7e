let pending = '';

/**
 * Passes the challenge of a sign-in that waits for its second factor to the screen that asks for it. As a route's parameter
 * it would be open to links: with a stranger's, the player would sign in to the stranger's account.
 */
export function setSignInChallenge(token: string): void {
  pending = token;
}

export function takeSignInChallenge(): string {
  const token = pending;
  pending = '';
  return token;
}
