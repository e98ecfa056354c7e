/*
 * Wraps the KYC endpoints, with the player's token on each call and a message of its own for
 * failures. The two reads parse their replies with a schema; `submitKyc` passes none, as its
 * caller uses nothing from the reply.
 */
import { callApi } from '@/core/api/callApi';

import { kycState, type KycSubmission, livenessChallenge } from './kycTypes';

export function getKycStatus(token: string) {
  const fallback = "Couldn't load your verification status.";
  return callApi('GET', '/v1/kyc/status', { token, schema: kycState, fallback });
}

/**
 * Called before `submitKyc`, because the challenge becomes part of the submitted body.
 */
export function getLivenessChallenge(token: string) {
  const fallback = "Couldn't start identity verification. Try again.";
  return callApi('GET', '/v1/kyc/liveness/challenge', { token, schema: livenessChallenge, fallback });
}

export function submitKyc(body: KycSubmission, token: string) {
  return callApi('POST', '/v1/kyc/submit', { token, body, fallback: "Couldn't submit your verification. Try again." });
}
