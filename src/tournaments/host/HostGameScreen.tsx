/*
 * Leads the player through choosing a game and an entry, then hands over to the host hook's `host`
 * action. The hook owns the loaded data and the selection, and this screen only decides which step
 * is visible. A game opens the entry step, the entry step's layout triggers a scroll, and an entry
 * brings up the footer button.
 */
import { useRef } from 'react';
import { ActivityIndicator, StyleSheet, type ScrollView } from 'react-native';

import { AppText } from '@/kit/controls/AppText';
import { Button } from '@/kit/controls/Button';
import { Card } from '@/kit/controls/Card';
import { ChipRow } from '@/kit/controls/ChipRow';
import { IconBadge } from '@/kit/controls/IconBadge';
import { IconLine } from '@/kit/controls/IconLine';
import { Screen } from '@/kit/controls/Screen';
import { space } from '@/kit/theme/tokens';
import { useAppTheme } from '@/kit/theme/useAppTheme';
import { PageMeta } from '@/kit/web/PageMeta';
import { HOST_ROUTE, TOURNAMENTS_ROUTE } from '@/tournaments/tournamentRoutes';

import { EntryChoice, GameChoice } from './HostChoices';
import { useHostGame, type HostGame } from './useHostGame';

/**
 * Each line is also its React key below, so no two may be the same.
 */
const HOW_HOSTING_WORKS = [
  'Next you choose public (anyone can find it in All open games) or private (only people with your code), and how many seats.',
  'Share the code on WhatsApp, or post it in Community.',
  'Best score wins the biggest share of the prize. The split is shown before anyone pays.',
  'If nobody else joins in time, your entry comes back in full, automatically.',
];

/** How much of the game tiles stays in view above the entries. */
const TILES_IN_VIEW = 240;

/** Picks a game and an entry to host; the tournament's join sheet asks for the rest. */
export function HostGameScreen() {
  const { colors } = useAppTheme();
  const host = useHostGame();
  // Shared by `Screen`, which attaches it to the scroll view, and by the entry step's `onPlaced`.
  // It is null until the view is mounted, hence the optional call.
  const scroll = useRef<ScrollView>(null);
  const { status, game, entry } = host;

  // The spinner needs the status "loading" and the rest needs "ready", so after a failed load
  // neither the steps nor the empty card is drawn, and `load` on `Screen` leaves room for a retry.
  // The entry step mounts when a game is chosen, and its layout event scrolls the page: a step
  // that begins at 700 scrolls to 460, which keeps the last 240 points of tiles in view. The
  // footer checks both game and entry, because `priceOf` and the label need them.
  return (
    <Screen
      title="Host a game"
      fallbackHref={TOURNAMENTS_ROUTE}
      scroll
      scrollRef={scroll}
      refresh={host}
      load={host}
      footer={
        game && entry ? (
          <Button
            variant="cta"
            icon="people"
            label={`Host ${game.name} for ${host.priceOf(entry)}`}
            onPress={host.host}
          />
        ) : null
      }
    >
      <PageMeta
        title="Host a game · Brevanto"
        description="Host your own Brevanto game: pick any game and any entry, on any day, and share the invite code with friends."
        canonicalPath={HOST_ROUTE}
        noindex
      />
      <AppText muted>
        Any game, any entry, any day. You get an invite code to share, and you start the game once 2 players are in.
      </AppText>
      {status === 'loading' ? (
        <ActivityIndicator aria-label="Loading" color={colors.accent} style={styles.spinner} />
      ) : null}
      {status === 'ready' && host.tiles.length === 0 ? <NothingToHost hasWallet={host.hasWallet} /> : null}
      {status === 'ready' && host.tiles.length > 0 ? (
        <>
          <CurrencyTabs host={host} />
          <GameChoice host={host} />
          {/* Twelve tiles fill a phone's screen, so the second step would open out of sight. */}
          {game ? (
            <EntryChoice
              host={host}
              gameName={game.name}
              onPlaced={(top) => scroll.current?.scrollTo({ y: top - TILES_IN_VIEW })}
            />
          ) : null}
          <Card style={styles.how}>
            <AppText variant="strong" header>
              How hosting works
            </AppText>
            {HOW_HOSTING_WORKS.map((line) => (
              <AppText key={line} size={13} muted>{`• ${line}`}</AppText>
            ))}
          </Card>
        </>
      ) : null}
    </Screen>
  );
}

/**
 * Offers the currencies that can be hosted in. The chips are left out when there is just one tab,
 * but the note on global games depends on the current tab alone, so it still shows when "GLOBAL"
 * is the only choice.
 */
function CurrencyTabs({ host }: { readonly host: HostGame }) {
  // Keys other than "GLOBAL" are currency codes such as "NGN" and serve as their own labels.
  const options = host.tabs.map((key) => ({ key, label: key === 'GLOBAL' ? 'Global' : key }));
  return (
    <>
      {options.length > 1 ? (
        <ChipRow tabs accent="cta" options={options} value={host.tab} onChange={host.chooseTab} />
      ) : null}
      {host.tab === 'GLOBAL' ? (
        <IconLine icon="globe-outline">
          Global games are priced in US dollars and played with people beyond your country. You pay from your own wallet
          at the rate fixed when you join, and any prize comes back to that wallet. Results are checked before prizes
          are paid.
        </IconLine>
      ) : null}
    </>
  );
}

/**
 * Shown only once loading has succeeded without a single tile. The two texts separate a player who
 * can act, by opening a wallet, from one who can only try again later.
 */
function NothingToHost({ hasWallet }: { readonly hasWallet: boolean }) {
  return (
    <Card padding={space.xl} gap={space.md} style={styles.nothing}>
      <IconBadge icon="people-outline" size={56} round />
      <AppText muted center>
        {hasWallet
          ? 'Nothing can be hosted right now. Pull down to try again.'
          : 'Open a wallet first: hosting uses the money in your own wallet.'}
      </AppText>
    </Card>
  );
}

/**
 * The spinner's padding holds it clear of the intro text while the steps below are not yet drawn.
 */
const styles = StyleSheet.create({
  spinner: { padding: space.xxl },
  how: { marginTop: space.sm },
  nothing: { alignItems: 'center' },
});
