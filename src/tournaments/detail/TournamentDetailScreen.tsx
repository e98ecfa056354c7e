/*
 * Turns the link's parameters into a tournament page with a way to enter. The outer component
 * parses the route and hands it on, keyed by tournament id. The inner one gets an `entry` from
 * `useTournamentDetail`, which stays null until both the tournament and the player's funds are
 * known. That one `entry` then feeds the stats, the cards, the footer button and the join modal,
 * so they can't disagree about price or offer. The button and the modal also share one `flow`: the
 * button calls `flow.open`, and the modal receives the same object.
 */
import { useLocalSearchParams } from 'expo-router';

import { useReadOnlySession } from '@/account/useReadOnlySession';
import { useMonetizationConfig } from '@/core/money/monetization';
import { BackHeader } from '@/kit/controls/BackHeader';
import { Button } from '@/kit/controls/Button';
import { IconNote } from '@/kit/controls/IconNote';
import { Screen } from '@/kit/controls/Screen';
import { shownLoad } from '@/kit/data/LoadFailure';
import { callToAction } from '@/tournaments/join/entryOffer';
import { JoinTournamentModal } from '@/tournaments/join/JoinTournamentModal';
import { priceText } from '@/tournaments/join/priceText';
import { type Entry, type JoinFlow, useJoinFlow } from '@/tournaments/join/useJoinFlow';
import { PrizeSplitCard } from '@/tournaments/prizes/PrizeSplitCard';
import { warmupPrizeOf } from '@/tournaments/prizeTexts';

import { type DetailRoute, readDetailRoute } from './detailRoute';
import { DetailSkeleton } from './DetailSkeleton';
import { feeNote } from './detailTexts';
import { GameSection } from './GameSection';
import { RulesCard } from './RulesCard';
import { StatsRow } from './StatsRow';
import { TournamentHero } from './TournamentHero';
import { useTournamentDetail } from './useTournamentDetail';

/** What a tournament costs and pays, which game is played, and the way in. */
export function TournamentDetailScreen() {
  // The route is a new object on every render, so code that takes it should depend on its fields
  // and not on its identity.
  const route = readDetailRoute(useLocalSearchParams());
  // A link can change the id on a living screen. No choice made for one tournament may pay for another.
  return <TournamentDetail key={route.id} route={route} />;
}

/**
 * Holds the state that belongs to one tournament: the chosen game and the join flow. A new id
 * remounts it and drops both.
 */
function TournamentDetail({ route }: { readonly route: DetailRoute }) {
  const { entry, chosenGameId, chooseGame, isLoading, error, retry, pull } = useTournamentDetail(route);
  // Must follow `useTournamentDetail`, whose `entry` it takes. The entry is null on early renders,
  // but the hook still has to run on each of them.
  const flow = useJoinFlow(route, entry);
  const { config } = useMonetizationConfig();
  // Null in two cases: no entry yet, or `feeNote` found nothing to tell, as with a free
  // tournament. Either way the note below is left out.
  const fee = entry && feeNote(entry.tournament, config);

  // Retry is offered only with an id, because without one the load stays disabled and a retry
  // could bring nothing. The prize card gets both the tournament's currency and the payer's, since
  // a global pot is priced in USD but paid from a local wallet.
  return (
    <>
      <Screen
        header={<BackHeader title="Tournament" fallbackHref="/user/tournaments" />}
        scroll
        refresh={pull}
        load={shownLoad(entry, error, route.id ? retry : undefined)}
        footer={<EnterButton entry={entry} flow={flow} />}
      >
        {isLoading ? <DetailSkeleton /> : null}
        {entry ? (
          <>
            <TournamentHero tournament={entry.tournament} />
            <StatsRow entry={entry} />
            {fee ? (
              <IconNote icon="information-circle-outline" tint="accentBlue">
                {fee}
              </IconNote>
            ) : null}
            <PrizeSplitCard
              rules={entry.tournament.prize_rules}
              examples={entry.tournament.prize_examples}
              entry={entry.tournament.entry_price}
              currency={entry.tournament.currency}
              payerCurrency={entry.funds.priced.currency}
              warmup={warmupPrizeOf(entry.tournament)}
            />
            <GameSection entry={entry} route={route} chosenGameId={chosenGameId} onChoose={chooseGame} />
            <RulesCard tournament={entry.tournament} />
          </>
        ) : null}
      </Screen>
      {entry ? <JoinTournamentModal entry={entry} flow={flow} /> : null}
    </>
  );
}

function EnterButton({ entry, flow }: { readonly entry: Entry | null; readonly flow: JoinFlow }) {
  const isReadOnly = useReadOnlySession();
  // Without an entry the label falls back to "Join now" and the button is disabled, so `flow.open`
  // can't be pressed before there is something to enter. A read-only session, a closed offer and
  // paused funds disable it too.
  return (
    <Button
      variant="cta"
      icon="game-controller"
      label={entry ? callToAction(entry.tournament, entry.offer, priceText(entry.funds)) : 'Join now'}
      disabled={isReadOnly || !entry || entry.offer.availability === 'closed' || entry.funds.status === 'paused'}
      busy={flow.joining}
      onPress={flow.open}
    />
  );
}
