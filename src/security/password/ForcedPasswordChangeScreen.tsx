import { ChangePasswordScreen } from './ChangePasswordScreen';

/** Stands in place of the whole signed-in area until a temporary password has been replaced. */
export function ForcedPasswordChangeScreen() {
  return <ChangePasswordScreen forced />;
}
