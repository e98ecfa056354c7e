/*
 * Shows one game of the catalogue as a card with two parts to press. The cover and the texts open
 * the game's detail page, while the buttons below start practice through the parent's callback or
 * go to the tournaments.
 */
import { router } from 'expo-router';
import { StyleSheet, View } from 'react-native';

import { isLabGame } from '@/games/isFeaturedGame';
import type { CatalogGame } from '@/home/homeTypes';
import { AppText } from '@/kit/controls/AppText';
import { Button } from '@/kit/controls/Button';
import { Card } from '@/kit/controls/Card';
import { Icon } from '@/kit/controls/Icon';
import { Pill } from '@/kit/controls/Pill';
import { Row } from '@/kit/controls/Row';
import { Touchable } from '@/kit/controls/Touchable';
import { space } from '@/kit/theme/tokens';
import { CoverImage } from '@/tournaments/CoverImage';
import { TOURNAMENTS_ROUTE } from '@/tournaments/tournamentRoutes';

import { openGameDetail } from './gameRoutes';

/**
 * `onPractise` is handed the slug, so a parent can pass one launch function to many cards.
 */
type Props = { readonly game: CatalogGame; readonly onPractise: (slug: string) => void };

export function GameCard({ game, onPractise }: Props) {
  // Worked out once, because three things hang on it: the badge on the cover, the label of the
  // practice button, and whether there is a Tournaments button. That button opens the general
  // tournaments route and doesn't pass this game on.
  const isLab = isLabGame(game);
  return (
    <Card padding={0} gap={0} style={styles.grow}>
      <Touchable onPress={() => openGameDetail(game.slug)} style={styles.grow}>
        <CoverImage uri={game.cover_image_url} height={140}>
          {isLab ? (
            <Pill label="IN TESTING" icon="flask" variant="solid" color="overlayDark" style={styles.badge} />
          ) : null}
        </CoverImage>
        <View style={styles.texts}>
          <Row>
            <AppText variant="heading" style={styles.share}>
              {game.name}
            </AppText>
            <Icon name="chevron-forward" size={18} color="mutedText" />
          </Row>
          {game.description ? (
            <AppText size={13} muted numberOfLines={2}>
              {game.description}
            </AppText>
          ) : null}
        </View>
      </Touchable>
      <Row wrap style={styles.actions}>
        <Button
          label={isLab ? 'Try it' : 'Practise'}
          icon="play"
          variant="cta"
          size="medium"
          onPress={() => onPractise(game.slug)}
          style={styles.action}
        />
        {isLab ? null : (
          <Button
            label="Tournaments"
            icon="trophy"
            variant="outline"
            size="medium"
            onPress={() => router.push(TOURNAMENTS_ROUTE)}
            style={styles.action}
          />
        )}
      </Row>
    </Card>
  );
}

/**
 * `grow` is on both the card and its upper part, so that extra height goes above the buttons and
 * leaves them at the foot of the card.
 */
const styles = StyleSheet.create({
  grow: { flexGrow: 1 },
  badge: { alignSelf: 'flex-start' },
  texts: { gap: space.xs, paddingHorizontal: space.lg, paddingVertical: space.md },
  share: { flex: 1 },
  action: { flexGrow: 1, paddingHorizontal: space.sm },
  actions: { paddingHorizontal: space.lg, paddingBottom: space.lg },
});
