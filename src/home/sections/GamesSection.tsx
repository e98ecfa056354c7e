/*
 * Shows the home feed's games as a row of tiles that scrolls sideways. The games come from the
 * store and are split by isFeaturedGame: featured ones get a tile each, and the rest are only
 * counted, on one closing tile that leads to the catalogue. With no games at all, an empty view
 * takes the place of the row, and KnownSection holds that back until the section is known.
 */
import { router } from 'expo-router';
import { FlatList, StyleSheet } from 'react-native';

import { counted } from '@/core/text/counted';
import { humanize } from '@/core/text/textUtils';
import { isFeaturedGame } from '@/games/isFeaturedGame';
import { selectHomeGames } from '@/home/homeSlice';
import type { CatalogGame } from '@/home/homeTypes';
import { AppText } from '@/kit/controls/AppText';
import { Gradient } from '@/kit/controls/Gradient';
import { IconBadge } from '@/kit/controls/IconBadge';
import { Pill } from '@/kit/controls/Pill';
import { Touchable } from '@/kit/controls/Touchable';
import { radius, space } from '@/kit/theme/tokens';
import { useAppSelector } from '@/store/hooks';
import { GAMES_ROUTE, openGameDetail } from '@/tournaments/catalogue/gameRoutes';
import { CoverImage } from '@/tournaments/CoverImage';

import { HomeSectionEmpty } from './HomeSectionEmpty';
import { KnownSection } from './KnownSection';
import { SectionFrame } from './SectionFrame';

/**
 * The loading placeholder in HomeSectionSkeleton holds the same two numbers in its own constant.
 * Change both together, or the row jumps in size when the games arrive.
 */
const GAME_CARD = { width: 185, height: 206 } as const;
const TITLE = 'Games to practise';
const GRADIENTS = ['gameCardBlue', 'gameCardPurple', 'gameCardAmber', 'gameCardGreen'] as const;

const openCatalogue = () => router.push(GAMES_ROUTE);

/**
 * The handler passed in serves the heading's link and the empty view. The lab tile doesn't take it
 * and goes to the catalogue in every case.
 */
export function GamesSection({ onSeeAllPress = openCatalogue }: { readonly onSeeAllPress?: () => void }) {
  const games = useAppSelector(selectHomeGames);
  if (games.length === 0) {
    return (
      <KnownSection name="games">
        <HomeSectionEmpty
          title={TITLE}
          message="Games will appear here once they're published."
          iconName="game-controller-outline"
          onSeeAllPress={onSeeAllPress}
        />
      </KnownSection>
    );
  }
  // With 12 games of which 9 are featured, the row has 9 tiles and the footer counts 3. When none
  // is featured, the footer tile stands alone.
  const featured = games.filter(isFeaturedGame);
  const labCount = games.length - featured.length;
  return (
    <SectionFrame title={TITLE} link={{ label: 'See all', onPress: onSeeAllPress }}>
      <FlatList
        horizontal
        data={featured}
        keyExtractor={(game) => game.slug || game._id}
        renderItem={({ item, index }) => <GameTile game={item} index={index} />}
        ListFooterComponent={labCount > 0 ? <GameLabTile count={labCount} /> : null}
        initialNumToRender={3}
        showsHorizontalScrollIndicator={false}
        style={styles.track}
        contentContainerStyle={styles.tiles}
      />
    </SectionFrame>
  );
}

/**
 * The index picks the gradient in turn, so the fifth tile (4 % 4 = 0) is blue again. A game
 * without a slug still gets a tile, but pressing it does nothing, as the detail page is opened by
 * slug.
 */
function GameTile({ game, index }: { readonly game: CatalogGame; readonly index: number }) {
  return (
    <Touchable label={game.name} onPress={() => game.slug && openGameDetail(game.slug)}>
      <CoverImage
        uri={game.cover_image_url}
        height={GAME_CARD.height}
        gradient={GRADIENTS[index % GRADIENTS.length]}
        scrim="cardOverlayScrim"
        style={styles.tile}
      >
        {game.category ? (
          <Pill label={humanize(game.category)} icon="game-controller" variant="solid" color="overlayDark" />
        ) : null}
        <AppText variant="heading" color="onPrimary" numberOfLines={2} style={styles.name}>
          {game.name}
        </AppText>
      </CoverImage>
    </Touchable>
  );
}

function GameLabTile({ count }: { readonly count: number }) {
  return (
    <Touchable onPress={openCatalogue}>
      <Gradient colors="gameCardGreen" style={[styles.tile, styles.lab]}>
        <IconBadge icon="flask" color="onCta" size={56} round />
        <AppText variant="heading" color="onCta">
          Game Lab
        </AppText>
        <AppText variant="caption" color="onCta" center numberOfLines={2}>
          {`${counted(count, 'new game')} in testing — try them out`}
        </AppText>
      </Gradient>
    </Touchable>
  );
}

/**
 * The track's negative margin and the equal padding inside it cancel out for the first tile, yet
 * let tiles scroll through the gutter instead of being cut off at its edge.
 */
const styles = StyleSheet.create({
  track: { marginHorizontal: -space.gutter },
  tiles: { gap: space.md, paddingHorizontal: space.gutter },
  tile: { ...GAME_CARD, alignItems: 'flex-start', borderRadius: radius.card },
  name: { marginTop: 'auto' },
  lab: { alignItems: 'center', justifyContent: 'center', gap: space.sm, padding: space.md },
});
