import { router } from 'expo-router';
import { useState } from 'react';

import { useDateOfBirthGate } from '@/account/dateOfBirthGate';
import { trackEvent } from '@/core/analytics/trackEvent';
import type { ApiFailure } from '@/core/api/apiTypes';
import { selectAuthToken } from '@/core/auth/authSlice';
import { phoneProblem } from '@/games/phoneProblem';
import { useAction } from '@/kit/data/useAction';
import { useWhenInFront } from '@/kit/data/useWhenInFront';
import { Alert } from '@/kit/messages/Alert';
import { useAppSelector } from '@/store/hooks';
import { detailPath, type DetailRoute } from '@/tournaments/detail/detailRoute';
import { isGlobalPot } from '@/tournaments/entryRules';
import { openLobby } from '@/tournaments/tournamentRoutes';
import { joinTournament } from '@/tournaments/tournamentsApi';
import type { Tournament } from '@/tournaments/tournamentTypes';

import { type Entered, enterOnce, entryKey, useIsEntryInDoubt } from './enterOnce';
import type { EntryOffer } from './entryOffer';
import { type JoinChoices, joinRequestOf } from './joinRequest';
import type { EntryFunds } from './useEntryFunds';

/** Everything that is known of an entry once its tournament has loaded. */
export type Entry = { readonly tournament: Tournament; readonly offer: EntryOffer; readonly funds: EntryFunds };

export type JoinFlow = {
  readonly isOpen: boolean;
  readonly joining: boolean;
  /** The answer to an earlier try was lost: the player may have paid and be in. */
  readonly isInDoubt: boolean;
  readonly error: string | null;
  readonly open: () => void;
  /** Does nothing while joining, so that the outcome always lands in an open sheet or on a new screen. */
  readonly close: () => void;
  readonly confirm: (choices: JoinChoices) => Promise<void>;
};

const OUTCOME_UNKNOWN =
  "We couldn't confirm your entry. If it went through, confirming again takes you to it, and you pay nothing more.";
const PAID_EARLIER = 'Your earlier entry went through. Nothing more was paid.';

/** The join sheet's life: opened by a tap or by the link, confirmed once, and left for the lobby or an error. */
export function useJoinFlow(route: DetailRoute, entry: Entry | null): JoinFlow {
  const token = useAppSelector(selectAuthToken);
  const whenInFront = useWhenInFront();
  const askForAge = useDateOfBirthGate('tournament');
  const [isOpen, setOpen] = useState(false);
  const [autojoined, setAutojoined] = useState('');
  const key = entryKey(route.id, entry?.offer);
  const isInDoubt = useIsEntryInDoubt(key);

  function arrive({ groupId, isEarlier }: Entered): void {
    entry?.funds.reloadWallets();
    whenInFront(() => {
      setOpen(false);
      // Back from the lobby must not lead to a button that pays for another entry.
      if (groupId) openLobby(groupId, 'replace');
      else router.push('/user/games/history');
      if (isEarlier) Alert.alert("You're in already", PAID_EARLIER);
    });
  }

  const join = useAction(
    (choices: JoinChoices) => enterOnce(key, token ?? '', () => sendJoin(route.id, entry, token, choices)).then(arrive),
    { fallback: "Couldn't join right now.", unconfirmed: OUTCOME_UNKNOWN, onFailure },
  );
  // The player has found the entry meanwhile, so confirming it again would pay for another one.
  const isFound = join.failure?.outcome === 'unknown' && !isInDoubt;

  function onFailure(failure: ApiFailure): boolean {
    console.warn('[join] error', { message: failure.message, outcome: failure.outcome, status: failure.http_status });
    // The entry may have been paid, or refused for a balance that is lower than the sheet shows.
    entry?.funds.reloadWallets();
    const next = detailPath({ ...route, requestedGameId: entry?.offer.gameId ?? route.requestedGameId });
    const needsAge = askForAge(failure, next);
    if (needsAge) setOpen(false);
    return needsAge;
  }

  function open() {
    join.clearError();
    setOpen(true);
  }

  function close() {
    if (join.busy) return;
    join.clearError();
    setOpen(false);
  }

  // Once for each link: neither a reload nor closing the sheet brings it back.
  const autojoinKey = [route.id, route.inviteCode, route.requestedGameId, route.isHostMode ? 'host' : ''].join(':');
  if (route.autojoin && entry && entry.funds.status !== 'unknown' && autojoinKey !== autojoined) {
    setAutojoined(autojoinKey);
    open();
  }

  return {
    isOpen: isOpen && !isFound,
    joining: join.busy,
    isInDoubt,
    error: isInDoubt && !join.busy ? OUTCOME_UNKNOWN : join.error,
    open,
    close,
    confirm: join.run,
  };
}

/** Resolves with the id of the group that the player is now in, when the answer names it. */
async function sendJoin(id: string, entry: Entry | null, token: string | null | undefined, choices: JoinChoices) {
  if (!entry) throw notSent('tournament is null', 'Tournament data not loaded yet — try again in a moment.');
  if (!token) throw notSent('missing authToken', 'Session expired — sign in again.');
  const { tournament, offer, funds } = entry;
  // Until an invite has been read, its group may play any of the tournament's games.
  const slugs = offer.game ? offer.slugs : tournament.available_games.flatMap(({ slug }) => slug || []);
  const problem = await phoneProblem(slugs);
  if (problem) throw notSent('not on this phone', problem);
  const { tier, currency } = tournament;
  // An invite code lets its reader into a private group, so it stays out of the log.
  const hasInvite = offer.inviteCode !== '';
  const usesGift = choices.giftId !== null;
  console.info('[join] confirm tapped', { id, hasInvite, hosting: choices.hosting, usesGift, currency, tier });

  const { data } = await joinTournament(id, token, joinRequestOf(offer, funds.payCurrency, choices));
  console.info('[join] success', data.group_id);
  trackEvent('tournament_entered', {
    tier: tier ?? '',
    scope: isGlobalPot(tournament) ? 'GLOBAL' : 'LOCAL',
    currency: funds.priced.currency,
    paid_with: usesGift ? 'gift' : 'wallet',
  });
  return data.group_id;
}

function notSent(reason: string, message: string): ApiFailure {
  console.warn(`[join] aborted: ${reason}`);
  return { outcome: 'refused', message };
}
