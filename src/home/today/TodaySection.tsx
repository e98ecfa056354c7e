/*
 * Builds the home section for the current day from the programme in the store and a clock that
 * moves on only at board boundaries. Without a programme it shows a skeleton while one is loading
 * or stale, and otherwise nothing; a programme that is no longer current also gives nothing. From
 * a current one it works out which boards are open, which have ended and whether a closing line is
 * due, then hands each result to its own card.
 */
import { router } from 'expo-router';

import { useClock } from '@/core/device/clock';
import { closedLine, endedCards, tomorrowLine } from '@/home/closedBoards';
import { selectEliteLane, selectHomeLoading, selectHomeStale, selectHomeToday } from '@/home/homeSlice';
import { usePrizeGuide } from '@/home/prizes/usePrizeGuide';
import { boardOpen, isTodayCurrent, nextHomeBoundary } from '@/home/programmeDay';
import { dayTitle } from '@/home/schedule/dayTexts';
import { SectionFrame } from '@/home/sections/SectionFrame';
import { AppText } from '@/kit/controls/AppText';
import { Card } from '@/kit/controls/Card';
import { ListRow } from '@/kit/controls/ListRow';
import { Skeleton } from '@/kit/data/Skeleton';
import { useAppSelector } from '@/store/hooks';
import { CountryTag } from '@/tournaments/tags/RowTags';
import { SCHEDULE_ROUTE } from '@/tournaments/tournamentRoutes';

import { EndedCard } from './EndedCard';
import { FreeGameCard } from './FreeGameCard';
import { HomeGlobalCard } from './HomeGlobalCard';
import { HostGameCard } from './HostGameCard';
import { PotCard } from './PotCard';
import { QuickGamesCard } from './QuickGamesCard';
import { openWallet } from './todayActions';

/** Today's programme in the player's corridor. */
export function TodaySection() {
  const today = useAppSelector(selectHomeToday);
  // True only while there is no programme at all, so a reload over an existing one keeps the cards
  // on screen and doesn't bring the skeleton back.
  const isAwaited = useAppSelector(
    (state) => !selectHomeToday(state) && (selectHomeLoading(state) || selectHomeStale(state)),
  );
  const isElite = useAppSelector(selectEliteLane);
  // After a switch of wallets its fees load beside its programme. Until that comes, the old one stands with its own.
  usePrizeGuide();
  const tiers = usePrizeGuide(today?.corridor).guide?.tiers;
  // The same boards are open until the next boundary, so its eve stands for the present and the section renders only
  // when one passes. The countdowns inside read the clock themselves.
  const now = useClock((nowMs) => nextHomeBoundary(today, nowMs) - 1);
  // The returns start here because every hook above must run on each render, in the same order.
  if (isAwaited) return <Skeleton count={1} height={318} />;
  if (!today || !isTodayCurrent(today, now)) return null;

  // A board outside its hours becomes null here, and everything below tests for null instead of
  // asking the clock again.
  const pot = boardOpen(today.pot, now) ? today.pot : null;
  const free = boardOpen(today.free, now) ? today.free : null;
  const hasGames = today.games.length > 0;
  const ended = endedCards(today, now);
  // With both boards open there is nothing to explain. If just one is open, `closedLine` is still
  // asked.
  const closed = pot && free ? null : closedLine(today.closed, hasGames);
  // This decides only the title. The global card and the host card are shown even on a day without
  // a programme, under a frame with no title.
  const hasProgramme = pot || free || hasGames || closed || ended.length > 0;
  return (
    <SectionFrame
      title={hasProgramme ? `Today · ${dayTitle(today)}` : undefined}
      badge={<CountryTag row={{ currency: today.corridor }} />}
      link={{ label: 'Deposit', accessibilityLabel: 'Deposit', icon: 'add', onPress: openWallet }}
    >
      {pot ? <PotCard pot={pot} tiers={tiers} /> : null}
      {ended.map((row) => (
        <EndedCard key={`${row.kind}:${row.tournament_id}`} row={row} />
      ))}
      {closed ? <ClosedDayCard line={closed} tomorrow={tomorrowLine(today.tomorrow, today.corridor)} /> : null}
      {hasGames ? <QuickGamesCard today={today} tiers={tiers} /> : null}
      <HomeGlobalCard />
      {free ? <FreeGameCard board={free} /> : null}
      <HostGameCard elite={isElite} />
    </SectionFrame>
  );
}

/**
 * The spoken label joins the texts with the row's purpose, which is not written on screen. A null
 * `tomorrow` adds an empty string, so that the word "null" is not read out.
 */
function ClosedDayCard({ line, tomorrow }: { readonly line: string; readonly tomorrow: string | null }) {
  return (
    <Card padding={0}>
      <ListRow
        role="link"
        label={`${line} ${tomorrow ?? ''} See this week`}
        onPress={() => router.push(SCHEDULE_ROUTE)}
        icon="moon-outline"
        title={<AppText variant="label">{line}</AppText>}
        subtitle={tomorrow}
      />
    </Card>
  );
}
