/*
 * Takes a player's identity documents and decides on them, either by a timer or on a command from
 * the control routes. The app first fetches a liveness nonce, then submits photos, details and
 * that nonce; this uses up the nonce, stores the submission and sets the player to PENDING. The
 * current plan then says whether a review is scheduled or the submission waits for `/kyc/review`.
 * Both ways end in `review`, which decides a submission once, updates the player and sends the
 * notification. The nonces, submissions and plan are shared through `service.world.account`.
 */
import type { FastifyInstance } from 'fastify';
import * as v from 'valibot';

import { ID_TYPES, type KycState, type LivenessChallenge } from '../../../src/account/identity/kycTypes';
import { SECOND_MS } from '../../../src/core/time/durations';
import { isoTime } from '../../core/clock';
import { newId } from '../../core/ids';
import { namedPlayer } from '../../core/players';
import { scheduleIn } from '../../core/timeline';
import { bodyOf, filledText } from '../../http/input';
import { Refusal } from '../../http/refusal';
import { signedIn } from '../../http/sessions';
import type { Player } from '../../seed/players';
import type { Service } from '../../service';
import { notify } from '../notifications/notify';
import { adultDateOfBirth } from '../session/playerRules';
import { ownFile } from './ownFile';

/** What the reviewer does with the submissions that arrive from now on, and how soon. */
export type KycPlan = { readonly outcome: 'approve' | 'reject' | 'wait'; readonly afterSeconds: number };

/**
 * One attempt by a player. The object itself is its identity: the scheduled review compares
 * references, so a submission must be changed in place and not replaced by a copy.
 */
export type Submission = {
  readonly details: v.InferOutput<typeof documentDetails>;
  /**
   * Absent until the submission is decided. Afterwards a `rejection` of null means approved, and a
   * text is the reason shown to the player.
   */
  review?: { readonly at: number; readonly rejection: string | null };
};

/**
 * Serves both as the reason for a scheduled rejection and as the default when `/kyc/review` gets
 * no reason.
 */
const UNREADABLE = 'The photo of your ID is too blurred to read.';

/**
 * `id_number` may be null but must be present. `id_country` is checked for its form only, so two
 * capitals that name no country pass as well.
 */
const documentDetails = v.object({
  id_type: v.picklist(ID_TYPES),
  id_country: v.pipe(v.string(), v.regex(/^[A-Z]{2}$/, 'Enter the 2-letter country on your ID.')),
  id_number: v.nullable(v.string()),
  full_name: filledText,
  date_of_birth: v.string(),
});

export function identityRoutes(api: FastifyInstance, service: Service): void {
  api.get('/v1/kyc/status', async (request) => kycStateOf(service, signedIn(service, request)));

  api.get('/v1/kyc/liveness/challenge', async (request): Promise<LivenessChallenge> => {
    const nonce = newId();
    // Replaces an earlier nonce of this player, so only the one fetched last can be submitted.
    service.world.account.challenges.set(signedIn(service, request).user.id, nonce);
    return { challenge: { nonce, issued_at: isoTime(service.clock.now()) } };
  });

  api.post('/v1/kyc/submit', async (request): Promise<KycState> => {
    const player = signedIn(service, request);
    const { challenges, submissions, plans } = service.world.account;
    // Only an approved player is turned away. One who is pending or rejected may submit again, and
    // the new submission takes the place of the old one.
    if (player.kycStatus === 'APPROVED') throw new Refusal(409, 'Your identity is already verified.');
    // Built for each request, because the accepted addresses depend on the player and on the
    // origin of the request.
    const photo = v.object({ url: ownFile(service, request, player, 'kyc') });
    const { document_metadata: details, liveness } = bodyOf(
      request,
      v.object({
        documents: v.object({ id_front: photo, id_back: v.nullable(photo), selfie: photo }),
        document_metadata: documentDetails,
        liveness: v.object({ nonce: v.string() }),
      }),
    );
    // Called for its refusal only; the details keep the date as it was typed.
    adultDateOfBirth(details.date_of_birth, service.clock.now());
    // A player who never fetched a challenge has no entry here, so that case is refused too. The
    // nonce is deleted only after all checks, which lets a submission refused earlier be corrected
    // and sent with the same nonce.
    if (challenges.get(player.user.id) !== liveness.nonce) throw new Refusal(409, 'Please submit again.');
    challenges.delete(player.user.id);

    const submission: Submission = { details };
    submissions.set(player.user.id, submission);
    player.kycStatus = 'PENDING';
    // The plan is read now, so changing it later does not affect a review that is already
    // scheduled. With `afterSeconds` 10, the review is due 10 * `SECOND_MS` from here.
    const { outcome, afterSeconds } = plans.kyc;
    if (outcome !== 'wait') {
      scheduleIn(service, afterSeconds * SECOND_MS, () => {
        // A newer submission has its own review.
        if (submissions.get(player.user.id) === submission)
          review(service, player, outcome === 'reject' ? UNREADABLE : null);
      });
    }
    return kycStateOf(service, player);
  });
}

/**
 *     POST /kyc/plan    {outcome: approve | reject | wait, after_seconds?}
 *     POST /kyc/review  {email, outcome: approve | reject, reason?}
 */
export function identityControl(control: FastifyInstance, service: Service): void {
  control.post('/kyc/plan', async (request) => {
    const plan = v.object({
      outcome: v.picklist(['approve', 'reject', 'wait']),
      after_seconds: v.optional(v.number(), 0),
    });
    const { outcome, after_seconds } = bodyOf(request, plan);
    // Replaces the whole plan: leaving out `after_seconds` sets the delay to 0 and does not keep
    // the previous one.
    service.world.account.plans.kyc = { outcome, afterSeconds: after_seconds };
    return {};
  });

  control.post('/kyc/review', async (request) => {
    const { email, outcome, reason } = bodyOf(
      request,
      v.object({
        email: v.string(),
        outcome: v.picklist(['approve', 'reject']),
        reason: v.optional(v.string(), UNREADABLE),
      }),
    );
    const player = namedPlayer(service, email);
    // Without an open submission this changes nothing, and the answer simply shows the state as it
    // was.
    review(service, player, outcome === 'reject' ? reason : null);
    return kycStateOf(service, player);
  });
}

/** Decides the player's open submission, if there is one. Approval locks the legal name. */
function review(service: Service, player: Player, rejection: string | null): void {
  const submission = service.world.account.submissions.get(player.user.id);
  // The first decision stands. If a control command decides before the timer fires, the timer
  // finds `review` set and neither changes the status nor notifies a second time.
  if (!submission || submission.review) return;
  submission.review = { at: service.clock.now(), rejection };
  player.kycStatus = rejection === null ? 'APPROVED' : 'REJECTED';
  if (rejection === null) player.user.legal_name_locked = true;
  notify(service, player.user.id, {
    ...(rejection === null
      ? { kind: 'kyc_approved', title: 'Identity verified', body: 'You can now withdraw without the unverified limit.' }
      : { kind: 'kyc_rejected', title: "We couldn't verify your identity", body: rejection }),
    category: 'transactional',
    deep_link: '/user/account/verify-identity',
    source_kind: 'system',
  });
}

/**
 * The verdict belongs to the latest submission, so submitting again after a rejection clears the
 * old reason. Before a decision both review fields are undefined and drop out of the JSON; after
 * an approval the reason is null.
 */
function kycStateOf(service: Service, player: Player): KycState {
  const verdict = service.world.account.submissions.get(player.user.id)?.review;
  return {
    kyc_status: player.kycStatus,
    kyc_reviewed_at: verdict && isoTime(verdict.at),
    kyc_rejected_reason: verdict?.rejection,
  };
}
