/*
 * Shows a capped list of the open groups and boards that the player's wallets let them see, and
 * takes the player into one on a tap. Rows come from the store, pass the wallet filter, are merged
 * into one list and then cut to the cap, while a timer dispatches refetches into that same store.
 * When the filtered list is empty, a card takes its place, either with a retry after a failed load
 * or with other things to do, which differ for the Elite lane.
 */
import { router } from 'expo-router';
import { StyleSheet } from 'react-native';

import { selectWallets } from '@/core/money/walletSlice';
import { fetchOpenNow, selectEliteLane, selectFreeGameUsedToday, selectHomeOpenNow } from '@/home/homeSlice';
import { DividedRows } from '@/home/sections/DividedRows';
import { HomeCountBadge, HomeMoreRow } from '@/home/sections/HomeCounts';
import { SectionFrame } from '@/home/sections/SectionFrame';
import { TextLink } from '@/home/sections/TextLink';
import { HostGameCard } from '@/home/today/HostGameCard';
import { AppText } from '@/kit/controls/AppText';
import { Button } from '@/kit/controls/Button';
import { Card } from '@/kit/controls/Card';
import { ListRow } from '@/kit/controls/ListRow';
import { Row } from '@/kit/controls/Row';
import { useWhileFocused } from '@/kit/data/useWhileFocused';
import { space } from '@/kit/theme/tokens';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { GAMES_ROUTE } from '@/tournaments/catalogue/gameRoutes';
import { GameIcon } from '@/tournaments/GameIcon';
import { TimeLine } from '@/tournaments/open/OpenRow';
import { enterBoard, enterGroup } from '@/tournaments/open/openRowActions';
import { heldWallets, visibleToWallets } from '@/tournaments/rowRules';
import { TaggedTitle } from '@/tournaments/tags/TaggedTitle';
import { HOST_ROUTE, SCHEDULE_ROUTE, TOURNAMENTS_ROUTE } from '@/tournaments/tournamentRoutes';

import {
  buttonText,
  entryText,
  OPEN_NOW_MAX,
  type OpenNowRow,
  openNowRows,
  playersText,
  timeText,
} from './openNowRows';

/**
 * One minute, in milliseconds.
 */
const REFETCH_MS = 60_000;

const openAll = () => router.push('/user/tournaments/open-groups');

/** The games in which other players are waiting. The home screen makes the first load; this keeps it fresh. */
export function OpenNowSection() {
  const dispatch = useAppDispatch();
  const groups = useAppSelector((state) => selectHomeOpenNow(state).groups);
  const boards = useAppSelector((state) => selectHomeOpenNow(state).leaderboards);
  // A set of currency codes, so several wallets in one currency count once. Both lists below are
  // filtered against it.
  const held = new Set(heldWallets(useAppSelector(selectWallets)).map(({ currency }) => currency));
  // The first refetch comes a full interval after the effect starts, not at once. The cleanup must
  // clear the timer, or each new run would leave another one dispatching.
  useWhileFocused(() => {
    const timer = setInterval(() => dispatch(fetchOpenNow()), REFETCH_MS);
    return () => clearInterval(timer);
  }, []);

  // Infinity lifts the row limit here so that the total counts every visible row; the cut to the
  // display cap comes afterwards.
  const all = openNowRows(visibleToWallets(groups, held), visibleToWallets(boards, held), Infinity);
  // Rows outrank errors: the error is read only inside the empty state, so a failed refetch
  // doesn't hide rows the store still holds.
  if (all.length === 0) return <NoRows />;
  const shown = all.slice(0, OPEN_NOW_MAX);
  // If the cap were 3, 7 rows would give total 7 and shown 3, leaving 4 "open games"; 4 rows would
  // leave 1, the singular "open game".
  const counts = { total: all.length, shown: shown.length };
  return (
    <SectionFrame
      title="Open now — players waiting"
      badge={<HomeCountBadge {...counts} />}
      link={{ label: 'See all', onPress: openAll }}
    >
      <Card padding={0} gap={0}>
        <DividedRows>
          {shown.map((open) => (
            <OpenLine key={open.key} open={open} />
          ))}
        </DividedRows>
        <HomeMoreRow
          {...counts}
          noun={all.length - shown.length === 1 ? 'open game' : 'open games'}
          onPress={openAll}
        />
      </Card>
    </SectionFrame>
  );
}

/**
 * The press handler reads `open.row` rather than `row`, because the check on `open.kind` narrows
 * only the former to the type that `enterGroup` or `enterBoard` takes.
 */
function OpenLine({ open }: { readonly open: OpenNowRow }) {
  const { row } = open;
  // The wording also picks the button's look: exactly "Join" or "Play" gets the filled variant, so
  // changing those words in `buttonText` means changing the comparison below.
  const action = buttonText(open, useAppSelector(selectFreeGameUsedToday));
  // `||` rather than `??`, so an empty name falls back too.
  const game = row.game_name || 'Game';
  return (
    <ListRow
      leading={<GameIcon uri={row.game_icon_url} size={44} />}
      title={<TaggedTitle row={row}>{game}</TaggedTitle>}
      subtitle={`${entryText(row.entry_price, row.currency)} · ${playersText(open)}`}
      trailing={
        <Button
          label={action}
          accessibilityLabel={`${action} ${game}`}
          variant={action === 'Join' || action === 'Play' ? 'cta' : 'outline'}
          size="small"
          onPress={() => (open.kind === 'group' ? enterGroup(open.row) : enterBoard(open.row))}
          style={styles.action}
        />
      }
    >
      <TimeLine textAt={(nowMs) => timeText(open, nowMs)} />
    </ListRow>
  );
}

function NoRows() {
  const hasFailed = useAppSelector((state) => selectHomeOpenNow(state).error !== null);
  return (
    <SectionFrame title="Open now">
      <NoRowsCard hasFailed={hasFailed} />
    </SectionFrame>
  );
}

/**
 * Both hooks run before the early return, which keeps their order the same when `hasFailed` flips
 * between renders.
 */
function NoRowsCard({ hasFailed }: { readonly hasFailed: boolean }) {
  const dispatch = useAppDispatch();
  const isElite = useAppSelector(selectEliteLane);
  if (hasFailed) {
    return (
      <Card>
        <Row justify="space-between">
          <AppText muted>Couldn&apos;t load open games</AppText>
          <TextLink text="Retry" label="Retry open games" role="button" onPress={() => dispatch(fetchOpenNow())} />
        </Row>
      </Card>
    );
  }

  // Spread first on each button, so a later `variant="cta"` overrides the outline. `as const`
  // keeps the values as literal types instead of plain strings.
  const button = { variant: 'outline', size: 'medium', style: styles.share } as const;
  return (
    <>
      <Card gap={space.md}>
        <AppText size={13} muted>
          {isElite
            ? "No Elite games are waiting for players right now. Host one and other Elite players can join, or find today's Elite pots in Tournaments."
            : 'No open games right now. When players are waiting for a game, it shows up here, so you can join them.'}
        </AppText>
        <Row wrap>
          {isElite ? (
            <Button {...button} label="Elite games" onPress={() => router.navigate(TOURNAMENTS_ROUTE)} />
          ) : (
            <Button {...button} variant="cta" label="Play today's games" onPress={() => router.push(SCHEDULE_ROUTE)} />
          )}
          <Button {...button} label="Practise FREE" onPress={() => router.navigate(GAMES_ROUTE)} />
        </Row>
        {isElite ? null : <TextLink text="Host a game" chevron onPress={() => router.push(HOST_ROUTE)} />}
      </Card>
      {isElite ? <HostGameCard elite /> : null}
    </>
  );
}

const styles = StyleSheet.create({ action: { minWidth: 60 }, share: { flexGrow: 1 } });
