import { useSupportViewBoot } from './useSupportViewBoot';
import { useValidateAuthSession } from './useValidateAuthSession';

/** Restores a session at start-up, from a support-view code or from the service's device session. */
export function SessionRestore() {
  useSupportViewBoot();
  useValidateAuthSession();
  return null;
}
