type Identified = { readonly id?: string; readonly _id?: string };

/** The service names a user by `id` in some records and by `_id` in others. Empty when the record has neither. */
export function userIdOf(user: Identified | null | undefined): string {
  return user?.id || user?._id || '';
}

/** The signed-in player's id, or empty. */
export function selectUserId({ auth }: { readonly auth: { readonly user?: Identified | null } }): string {
  return userIdOf(auth.user);
}
