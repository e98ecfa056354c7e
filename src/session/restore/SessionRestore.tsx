import { useSupportViewBoot } from './useSupportViewBoot';
import { useValidateAuthSession } from './useValidateAuthSession';

/** What brings a session back at start without the player's doing. */
export function SessionRestore() {
  useSupportViewBoot();
  useValidateAuthSession();
  return null;
}
