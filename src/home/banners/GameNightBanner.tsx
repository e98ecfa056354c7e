/*
 * Shows the evening's Game Night, its warm-up and the points table in one dark card. useGameNight
 * loads and polls the data, gameNightView turns it and the current minute into ready texts, and
 * the banner lays them out, with one Item for each board that can be entered. Because the view is
 * worked out again from the clock, the countdown and the live state move on between two polls.
 */
import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';

import { getGameNight } from '@/account/accountExtras';
import { useClock } from '@/core/device/clock';
import { MINUTE_MS } from '@/core/time/durations';
import { selectHomeToday } from '@/home/homeSlice';
import { DarkCard } from '@/home/sections/DarkCard';
import { SectionFrame } from '@/home/sections/SectionFrame';
import { AppText } from '@/kit/controls/AppText';
import { Button } from '@/kit/controls/Button';
import { Divider } from '@/kit/controls/Card';
import { IconBadge } from '@/kit/controls/IconBadge';
import { Pill } from '@/kit/controls/Pill';
import { Row } from '@/kit/controls/Row';
import { useInPlace } from '@/kit/data/useHold';
import { useLoad } from '@/kit/data/useLoad';
import { space } from '@/kit/theme/tokens';
import { PlayerName } from '@/messaging/PlayerName';
import { useAppSelector } from '@/store/hooks';
import { openLobby, openTournament } from '@/tournaments/tournamentRoutes';

import { gameNightView, type NightItem } from './gameNightView';

/**
 * Five minutes, in milliseconds.
 */
const POLL_MS = 300_000;

/** Tonight's Game Night and the free warm-up before it. */
export function GameNightBanner() {
  const info = useGameNight();
  // Rounding down to the full minute gives one value for the whole minute, so the view need not be
  // rebuilt on each tick. Boards that start on a full minute still turn live on time, since the
  // rounded value equals their start.
  const minute = useClock((nowMs) => nowMs - (nowMs % MINUTE_MS));
  const view = info && gameNightView(info, minute);
  // Both tests are needed: view is undefined while there is no info, and null when gameNightView
  // has nothing to show.
  const isInPlace = useInPlace(view !== null && view !== undefined);
  if (!isInPlace || !view) return null;
  return (
    <SectionFrame>
      <View role="group" aria-label={view.label}>
        <DarkCard colors="leaderboardCard" padding={space.md}>
          <Row gap={space.md}>
            <IconBadge icon="moon" color="cta" size={36} round />
            <View style={styles.fill}>
              <AppText variant="strong" header>
                {view.title}
              </AppText>
              {view.when ? (
                <AppText variant="caption" weight="medium" color="ctaText" tabular>
                  {view.when}
                </AppText>
              ) : null}
            </View>
            {view.isLive ? <LivePill /> : null}
          </Row>
          {view.items.map((item) => (
            <Item key={item.title} {...item} />
          ))}
          {view.table.length > 0 ? <Divider /> : null}
          {view.table.map(({ name, points, isMine }) => (
            <Row key={name} justify="space-between">
              <PlayerName size={13} weight={isMine ? 'bold' : 'regular'} numberOfLines={1}>
                {name}
              </PlayerName>
              <AppText size={13} weight={isMine ? 'bold' : 'regular'} tabular>
                {points}
              </AppText>
            </Row>
          ))}
        </DarkCard>
      </View>
    </SectionFrame>
  );
}

/**
 * Gives the Game Night info in the currency of the home feed's corridor, or undefined while there
 * is no usable answer.
 */
function useGameNight() {
  const corridor = useAppSelector((state) => selectHomeToday(state)?.corridor);
  // The corridor is no input of the load: that would take the banner away, and move the feed, until the next answer.
  const { data, failure, reload } = useLoad((token) => getGameNight(token, corridor), [], { pollMs: POLL_MS });
  const shown = data?.currency;
  // Asks again when the corridor becomes known or changes and the answer on screen is in another
  // currency. Once the two agree the effect does nothing, so a normal poll doesn't set off a
  // second request.
  useEffect(() => {
    if (corridor && corridor !== shown) void reload();
  }, [corridor, shown, reload]);
  // A failure hides the banner even when data is at hand, so old times and places don't stay on
  // screen.
  return failure ? undefined : data;
}

/**
 * One board with its button. A player who has a group goes to its lobby; anyone else goes to the
 * tournament with autojoin set. The button stands out only when the board is live and not yet
 * joined. The lines use their own text as key, so two lines of one item must differ.
 */
function Item({ title, isLive, lines, button, tournamentId, groupId }: NightItem) {
  return (
    <>
      <Divider />
      <Row gap={space.md}>
        <View style={styles.fill}>
          <Row>
            <AppText weight="semiBold">{title}</AppText>
            {isLive ? <LivePill /> : null}
          </Row>
          {lines.map((line) => (
            <AppText key={line} variant="caption" muted>
              {line}
            </AppText>
          ))}
        </View>
        <Button
          {...button}
          variant={isLive && !groupId ? 'cta' : 'secondary'}
          size="small"
          onPress={() => (groupId ? openLobby(groupId) : openTournament(tournamentId ?? '', { autojoin: '1' }))}
          style={styles.action}
        />
      </Row>
    </>
  );
}

/**
 * The wrapper makes the pill a single labelled image, so a screen reader says "Live" and needs no
 * reading of its parts.
 */
function LivePill() {
  return (
    <View accessible role="img" aria-label="Live">
      <Pill label="LIVE" dot variant="solid" color="error" size={10} />
    </View>
  );
}

const styles = StyleSheet.create({ fill: { flex: 1 }, action: { minWidth: 84 } });
