let pending = '';

/** The address that a sign-in found unconfirmed, on its way to the sign-up screen's code step. */
export function setPendingConfirmation(email: string | null | undefined): void {
  pending = (email ?? '').trim().toLowerCase();
}

export function takePendingConfirmation(): string | undefined {
  const email = pending;
  pending = '';
  return email || undefined;
}
