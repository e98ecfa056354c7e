/*
 * Lists the games that the store already holds, each row leading to the detail page where that
 * game's rules are shown. When the list is empty it sends the player to the Games screen, which
 * does ask for the feed.
 */
import { router } from 'expo-router';
import { FlatList, StyleSheet } from 'react-native';

import { selectHomeGames } from '@/home/homeSlice';
import { AppText } from '@/kit/controls/AppText';
import { Card } from '@/kit/controls/Card';
import { ListRow } from '@/kit/controls/ListRow';
import { Screen } from '@/kit/controls/Screen';
import { EmptyState } from '@/kit/data/EmptyState';
import { space } from '@/kit/theme/tokens';
import { useAppSelector } from '@/store/hooks';
import { GameIcon } from '@/tournaments/GameIcon';

import { GAMES_ROUTE, openGameDetail } from './gameRoutes';

/** The home feed's games as a way into their rules. It loads nothing itself. */
export function HowToPlayScreen() {
  // Read through the selector, so a feed that arrives while this screen is open fills the list
  // without a reload.
  const games = useAppSelector(selectHomeGames);
  // The hint above the list is dropped when there are no games, as the empty state has its own
  // text. Its button uses dismissTo, which goes back to a Games screen already in the stack and
  // doesn't push a second one.
  return (
    <Screen title="How to play" fallbackHref={GAMES_ROUTE}>
      <FlatList
        data={games}
        keyExtractor={(game) => game._id || game.slug}
        renderItem={({ item: game }) => (
          <Card padding={0}>
            <ListRow
              leading={<GameIcon uri={game.icon_url} size={44} />}
              title={game.name}
              subtitle={game.description}
              subtitleLines={2}
              onPress={() => openGameDetail(game.slug)}
            />
          </Card>
        )}
        ListHeaderComponent={
          games.length > 0 ? <AppText muted>Pick a game to see the rules, scoring and tips.</AppText> : null
        }
        ListEmptyComponent={
          <EmptyState
            icon="book-outline"
            title="Game guides are loading"
            text="Open the Games tab once, then come back here."
            actions={[{ label: 'Go to Games', onPress: () => router.dismissTo(GAMES_ROUTE) }]}
          />
        }
        contentContainerStyle={styles.content}
      />
    </Screen>
  );
}

const styles = StyleSheet.create({ content: { padding: space.gutter, paddingTop: space.sm, gap: space.md } });
