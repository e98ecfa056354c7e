/*
 * Gathers what the detail screen needs and combines it into one `entry`. The tournament loads
 * first; its data drives the funds, the default game and, if entry is free, the game night
 * request. The invite summary loads alongside it from the code in the link. The chosen game feeds
 * into the offer, so picking another game recomputes the entry on the next render.
 */
import { useEffect, useState } from 'react';

import { getGameNight } from '@/account/accountExtras';
import { useLoad } from '@/kit/data/useLoad';
import { prefetchGameArt } from '@/play/art/artReadiness';
import { defaultGamePick } from '@/tournaments/gameAvailability';
import { entryOffer } from '@/tournaments/join/entryOffer';
import { useEntryFunds } from '@/tournaments/join/useEntryFunds';
import type { Entry } from '@/tournaments/join/useJoinFlow';
import { fetchInviteLinkSummary, fetchTournamentById } from '@/tournaments/tournamentsApi';
import type { Tournament } from '@/tournaments/tournamentTypes';

import type { DetailRoute } from './detailRoute';

/** Loads a tournament and works out how this player can enter it. */
export function useTournamentDetail(route: DetailRoute) {
  const { id, inviteCode } = route;
  // Both values are in the dependency list because the request is made with both. An empty id
  // sends no request.
  const load = useLoad((token) => fetchTournamentById(id, token, inviteCode), [id, inviteCode], {
    enabled: id !== '',
    onFocus: true,
    fallback: "Couldn't load this tournament.",
  });
  const tournament = load.data;
  const funds = useEntryFunds(tournament);
  const [chosenGameId, chooseGame] = useChosenGame(tournament, route);

  // These two only add to the screen, so their failures show nowhere.
  const invite = useLoad((token) => fetchInviteLinkSummary(inviteCode, token), [inviteCode], {
    enabled: inviteCode !== '',
  }).data;
  // False while the tournament is still missing, so the game night request waits until the price
  // is known to be 0.
  const isFree = tournament?.entry_price === 0;
  const currency = tournament?.currency;
  const night = useLoad((token) => getGameNight(token, currency), [isFree, currency], { enabled: isFree }).data;

  const inviteGame = invite?.game_name ? { name: invite.game_name, icon_url: invite.game_icon_url } : null;
  const context = { route, chosenGameId, inviteGame, inviteGameId: invite?.game_id, warmup: night?.warmup };
  // Needs both halves: an offer without funds would have no price to show.
  const entry: Entry | null =
    tournament && funds ? { tournament, funds, offer: entryOffer(tournament, context) } : null;

  // Reloads the tournament in any case, but the wallets only if they were what failed.
  function retry() {
    void load.retry();
    if (funds?.error) funds.reloadWallets();
  }

  // An empty id reports an error at once instead of showing a skeleton. The tournament's error
  // comes before that of the funds.
  return {
    entry,
    chosenGameId,
    chooseGame,
    isLoading: id !== '' && load.status === 'loading',
    error: id === '' ? 'Missing tournament id' : (load.error ?? funds?.error ?? null),
    retry,
    pull: load,
  };
}

/** The first answer chooses a game. That choice, or the player's, outlives reloads until the link asks for another. */
function useChosenGame(tournament: Tournament | undefined, { requestedGameId, playNow }: DetailRoute) {
  // Identifies what the link asked for, such as "tiles:true". A choice stored under another wish
  // is ignored.
  const wish = `${requestedGameId}:${playNow}`;
  const [choice, setChoice] = useState<{ readonly wish: string; readonly gameId: string } | null>(null);
  const kept = choice?.wish === wish ? choice.gameId : null;
  const gameId = kept ?? (tournament ? defaultGamePick(tournament, { requestedGameId, playNow }) : null);
  // Sets state during render, so the choice is fixed before anything is painted. The `kept ===
  // null` test stops the loop: on the next pass the stored wish matches and nothing is set. While
  // no game can be picked, nothing is stored and a later answer may still choose.
  if (gameId !== null && kept === null) setChoice({ wish, gameId });

  const slug = tournament?.available_games.find(({ id }) => id === gameId)?.slug;
  // Depends on the slug text, so a reload that returns the same game in new objects doesn't
  // prefetch again.
  useEffect(() => {
    if (slug) void prefetchGameArt(slug);
  }, [slug]);

  return [gameId, (id: string) => setChoice({ wish, gameId: id })] as const;
}
