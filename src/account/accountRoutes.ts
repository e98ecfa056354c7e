import { router } from 'expo-router';

export const ACCOUNT_ROUTE = '/user/account';
export const EDIT_PROFILE_ROUTE = '/user/account/edit';
export const TEAM_NAME_ROUTE = '/user/account/team-name';
export const DELETE_ACCOUNT_ROUTE = '/user/account/delete';

/** Leaves a finished form: back where there is history, else to the account hub. */
export function leaveToAccount(): void {
  if (router.canGoBack()) router.back();
  else router.replace(ACCOUNT_ROUTE);
}
