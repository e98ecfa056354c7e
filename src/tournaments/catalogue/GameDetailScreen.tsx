/*
 * Shows one game, picked by the slug in the route out of the home feed's list in the store. The
 * slug also selects the cast, the rules, the extra points and the art to load ahead, so a changed
 * slug turns the whole page over to another game. When the game isn't in the list, the state of
 * the feed's load decides between waiting, failure and the message that it can't be found.
 * Practice can be started from the footer for lab and tournament games alike.
 */
import { useLocalSearchParams } from 'expo-router';
import { useEffect } from 'react';
import { StyleSheet } from 'react-native';

import { paramText } from '@/core/links/paramText';
import { isLabGame } from '@/games/isFeaturedGame';
import { selectHomeGames } from '@/home/homeSlice';
import { useCatalogueLoad } from '@/home/useCatalogueLoad';
import { AppText } from '@/kit/controls/AppText';
import { BackHeader } from '@/kit/controls/BackHeader';
import { Button } from '@/kit/controls/Button';
import { Card } from '@/kit/controls/Card';
import { IconLine } from '@/kit/controls/IconLine';
import { Screen } from '@/kit/controls/Screen';
import { useHierarchicalBack } from '@/kit/controls/useHierarchicalBack';
import { EmptyState } from '@/kit/data/EmptyState';
import { Skeleton } from '@/kit/data/Skeleton';
import { radius, space } from '@/kit/theme/tokens';
import { prefetchImage } from '@/platform/imageCache';
import { prefetchGameArt } from '@/play/art/artReadiness';
import { charArt } from '@/play/art/gameArt';
import { LIFECYCLE_CUES } from '@/play/sound/cues';
import { SoundService } from '@/play/sound/SoundService';
import { useAppSelector } from '@/store/hooks';
import { CoverImage } from '@/tournaments/CoverImage';
import { useLaunchGame } from '@/tournaments/launch/useLaunchGame';

import { GAME_CAST, GameCast } from './GameCast';
import { GAMES_ROUTE } from './gameRoutes';
import { ExtraPointsCard, HowToPlayCard } from './GameRules';
import { LiveGroups } from './LiveGroups';

/** One game: its cast, its rules and the player's live groups. They come from the home feed. */
export function GameDetailScreen() {
  const slug = paramText(useLocalSearchParams().slug);
  // An empty slug matches nothing, so a link without one can't pick up a feed entry whose own slug
  // is empty.
  const game = useAppSelector(selectHomeGames).find((candidate) => slug !== '' && candidate.slug === slug);
  // A link or a sign-in can open this screen before Home has loaded the feed.
  const load = useCatalogueLoad();
  const launch = useLaunchGame();
  const back = useHierarchicalBack(GAMES_ROUTE);

  // Practice then starts without a wait.
  useEffect(() => {
    // Loading ahead is only a head start, so a failure is swallowed and the page goes on without
    // it.
    if (slug) void warmArt(slug).catch(() => undefined);
    SoundService.preload(LIFECYCLE_CUES);
  }, [slug]);

  // Shared by the three views below. The title is 'Game' for as long as the game isn't found.
  const header = <BackHeader title={game?.name ?? 'Game'} fallbackHref={GAMES_ROUTE} />;
  // A game that is already in the store is shown whatever the load is doing. Only when it is
  // absent does the status count, and only 'ready' lets the code go on to say that the game is
  // missing. After a failure the body stays empty, and Screen is handed `load`.
  if (!game && load.status !== 'ready') {
    return (
      <Screen header={header} scroll load={load}>
        {load.status === 'loading' ? <Skeleton count={3} height={200} /> : null}
      </Screen>
    );
  }
  if (!game) {
    return (
      <Screen header={header} contentStyle={styles.missing}>
        <EmptyState
          icon="game-controller-outline"
          title="We couldn't find that game."
          text="It may have been renamed or removed."
          actions={[{ label: 'Back', onPress: back }]}
        />
      </Screen>
    );
  }

  // A lab game isn't in tournaments yet, so the notice takes the place of the player's live
  // groups.
  return (
    <Screen
      header={header}
      scroll
      footer={<Button label="Play practice" icon="play" variant="cta" onPress={() => launch(slug)} />}
    >
      <CoverImage uri={game.cover_image_url} height={200} scrim="cardOverlayScrim" style={styles.hero}>
        <AppText variant="title" size={20} color="onPrimary">
          {game.name}
        </AppText>
        {game.description ? (
          <AppText variant="caption" color="walletCardLabelStrong" numberOfLines={2}>
            {game.description}
          </AppText>
        ) : null}
      </CoverImage>
      <GameCast slug={slug} />
      <HowToPlayCard key={slug} slug={slug} />
      <ExtraPointsCard slug={slug} />
      {isLabGame(game) ? <LabNotice name={game.name} /> : <LiveGroups game={game} />}
    </Screen>
  );
}

function LabNotice({ name }: { readonly name: string }) {
  return (
    <Card tint="primary">
      <IconLine icon="flask" iconColor="accent" variant="strong" color="onBackground" header>
        In the Game Lab
      </IconLine>
      <AppText size={13}>
        {`${name} is in testing — it isn't in tournaments yet. Give it a go in practice and tell us what you think. The best Game Lab games get promoted to real tournaments.`}
      </AppText>
    </Card>
  );
}

/** The portraits first, since this page shows them; then what the game itself needs. */
async function warmArt(slug: string): Promise<void> {
  // A game without a cast gives an empty list, and flatMap drops a portrait for which charArt
  // returns nothing, so prefetchImage gets no empty entries.
  const portraits = (GAME_CAST[slug] ?? []).flatMap(({ art }) => charArt(art) ?? []);
  // With allSettled a portrait that fails stops neither the others nor the game's own art, which
  // is fetched once they have all settled.
  await Promise.allSettled(portraits.map(prefetchImage));
  await prefetchGameArt(slug);
}

const styles = StyleSheet.create({
  missing: { justifyContent: 'center' },
  hero: { justifyContent: 'flex-end', paddingHorizontal: space.lg, borderRadius: radius.card },
});
