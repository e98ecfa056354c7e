import { isFinalRefusal } from '@/core/api/failures';
import { elapsedSince, now } from '@/core/device/now';
import type { GroupSnapshot } from '@/tournaments/groupTypes';
import { lobbyAttemptCta } from '@/tournaments/launch/lobbyAttemptCta';
import { fetchGroupSnapshot } from '@/tournaments/tournamentsApi';

import { lobbyAction } from './lobbyRules';

/**
 * The group as it is when a button that leads into its game is pressed, or null when it offers something else by now. The
 * room starts or resumes whichever attempt is next, and a lobby learns up to 15 seconds late that one is over: without
 * this, "Resume your attempt" would use up the next one.
 */
export async function groupToEnter(
  pressed: 'play' | 'resume',
  shown: GroupSnapshot,
  token: string,
  /** This phone has a run of the group that goes on without the service. */
  isKeptHere: boolean,
): Promise<GroupSnapshot | null> {
  const askedAt = now();
  const newest = await fetchGroupSnapshot(shown.group._id, token).then(
    ({ data }) => data,
    (failure: unknown) => {
      if (pressed === 'resume' && isKeptHere && !isFinalRefusal(failure)) return shown;
      throw failure;
    },
  );
  // The request that resumes the run takes as long as this one, and must not arrive after the run's end.
  const arrivesAt = now() + elapsedSince(askedAt);
  return offerAt(arrivesAt, newest)?.kind === pressed ? newest : null;
}

function offerAt(ms: number, snapshot: GroupSnapshot) {
  const { your_membership: membership, your_attempt: attempt } = snapshot;
  return lobbyAction(snapshot, lobbyAttemptCta(membership?.status, attempt, ms));
}
