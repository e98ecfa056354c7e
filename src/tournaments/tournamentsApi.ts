/*
 * Makes the tournament and group requests, one per function, each with the caller's token and a
 * fallback text for failures. Nearly all pass a schema, so screens receive parsed records rather
 * than raw answers. Tournaments and open rows use schemas built with `priced`, which refuse a paid
 * tier that has no price. Joining is the one call that reshapes its failure before passing it on.
 */
import * as v from 'valibot';

import { needsDateOfBirth } from '@/account/needsDateOfBirth';
import type { ApiResponse } from '@/core/api/apiTypes';
import { callApi } from '@/core/api/callApi';
import { asFailure } from '@/core/api/failures';
import { rowsOf, under } from '@/core/api/schemas';
import { isString } from '@/core/text/textUtils';

import { groupSnapshot, inviteLinkSummary } from './groupTypes';
import { myGroupRow, openBoardRow, openGroupRow } from './rowTypes';
import { joinAnswer, type JoinRequest, tournament } from './tournamentTypes';

export type TournamentFilters = Partial<Readonly<Record<'scope' | 'tier' | 'currency' | 'country_code', string>>>;

const OPEN_GROUPS_ERROR = "Couldn't load open groups. Please try again.";

export function fetchTournamentById(id: string, token: string, inviteCode?: string | null) {
  return callApi('GET', ['/v1/tournaments', id], {
    token,
    query: { invite_code: inviteCode },
    schema: under('tournament', tournament),
    fallback: "Couldn't load this tournament. Please try again.",
  });
}

/**
 * The filters are picked by name, so an extra key on the caller's object never reaches the query.
 */
export function fetchTournaments(token: string, { scope, tier, currency, country_code }: TournamentFilters = {}) {
  return callApi('GET', '/v1/tournaments', {
    token,
    query: { scope, tier, currency, country_code },
    schema: under('tournaments', rowsOf(tournament)),
    fallback: "Couldn't load tournaments. Please try again.",
  });
}

/** Every failure has a `message` and says whether the player `needs_date_of_birth`. */
export function joinTournament(id: string, token: string, body: JoinRequest = {}) {
  // With the default empty body, the request asks for a place in any group of the tournament.
  return callApi('POST', ['/v1/tournaments', id, 'join'], {
    token,
    body,
    schema: joinAnswer,
    wording: 'always',
    fallback: "Couldn't join this tournament. Please try again.",
  }).catch((caught: unknown) => {
    const failure = asFailure(caught);
    // A non-empty `error` text wins over `message`. With `error` "Wallet is empty" and `message`
    // "Request failed" the player reads the first; with an empty or missing `error`, the second.
    const message = isString(failure.error) && failure.error ? failure.error : failure.message;
    // The new fields must follow the spread, or the failure's own `message` would replace the
    // chosen one. The birth date check reads the value as it was caught, not the converted
    // failure. Callers must handle the rejection, since nothing is swallowed here.
    return Promise.reject({ ...failure, message, needs_date_of_birth: needsDateOfBirth(caught) });
  });
}

export function fetchGroupSnapshot(id: string, token: string) {
  const fallback = "Couldn't load this group. Please try again.";
  return callApi('GET', ['/v1/groups', id], { token, schema: groupSnapshot, fallback });
}

/**
 * No schema is passed, so the answer's content stays `unknown` and must be checked before use.
 */
export function startGroup(id: string, token: string): Promise<ApiResponse<unknown>> {
  const fallback = "Couldn't start the group. Please try again.";
  return callApi('POST', ['/v1/groups', id, 'start'], { token, fallback });
}

export function fetchOpenGroups(tournamentId: string, token: string) {
  return callApi('GET', ['/v1/tournaments', tournamentId, 'open-groups'], {
    token,
    schema: under('groups', rowsOf(openGroupRow)),
    fallback: OPEN_GROUPS_ERROR,
  });
}

/**
 * Leaderboards are secondary: when they are absent or malformed they become an empty list, and the
 * open groups still load. `groups` has no such default.
 */
export function fetchAllOpenGroups(token: string) {
  return callApi('GET', '/v1/groups/open', {
    token,
    schema: v.object({
      groups: rowsOf(openGroupRow),
      leaderboards: v.optional(v.fallback(rowsOf(openBoardRow), []), []),
    }),
    fallback: OPEN_GROUPS_ERROR,
  });
}

/**
 * `myGroupRow` is not wrapped in `priced`, so a paid game without a price still appears in the
 * history.
 */
export function fetchMyGroups(token: string) {
  return callApi('GET', '/v1/me/groups', {
    token,
    schema: under('groups', rowsOf(myGroupRow)),
    fallback: "Couldn't load your game history. Please try again.",
  });
}

export function fetchInviteLinkSummary(code: string, token: string) {
  return callApi('GET', ['/v1/groups/by-invite-code', code], {
    token,
    schema: inviteLinkSummary,
    fallback: "We couldn't find that invite. The link may have expired.",
  });
}
