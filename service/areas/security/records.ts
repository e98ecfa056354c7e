import type { StepUpGrant } from './stepUp';

/** What this area keeps, as `service.world.security`. Maps are keyed by the player's id unless they say otherwise. */
export const newSecurityRecords = () => ({
  pinHashes: new Map<string, string>(),
  /** The digest of the credential that the player's phone sends after a biometric match. */
  credentialDigests: new Map<string, string>(),
  /** An authenticator key that has been shown and not yet confirmed with a code. */
  pendingSecrets: new Map<string, string>(),
  temporaryPasswordEnds: new Map<string, number>(),
  /** Unspent step-up tokens, by the token. */
  grants: new Map<string, StepUpGrant>(),
  /** When a payout account was added, by its id. */
  destinationsAddedAt: new Map<string, number>(),
  /** When a device was signed out from the devices screen, by "<player id> <device id or all>". */
  revokedAt: new Map<string, number>(),
});
