let pending = '';

/** Passes the e-mail address that a sign-in found unconfirmed to the code step of the sign-up screen. */
export function setPendingConfirmation(email: string | null | undefined): void {
  pending = (email ?? '').trim().toLowerCase();
}

export function takePendingConfirmation(): string | undefined {
  const email = pending;
  pending = '';
  return email || undefined;
}
