/*
 * Holds the characters of some games in a table keyed by slug and shows them as a row of
 * portraits. The detail screen reads the same table to load the portraits ahead, so both must get
 * the address from `art` through charArt.
 */
import { StyleSheet, View } from 'react-native';

import { AppText } from '@/kit/controls/AppText';
import { Card } from '@/kit/controls/Card';
import { Gradient } from '@/kit/controls/Gradient';
import { Row } from '@/kit/controls/Row';
import { radius, space } from '@/kit/theme/tokens';
import { ArtImage } from '@/play/art/ArtImage';
import { charArt } from '@/play/art/gameArt';

/**
 * `art` is also the React key in the row, so it must be unique within one game's cast.
 */
export type CastMember = { readonly art: string; readonly name: string; readonly role: string };

export const GAME_CAST: Readonly<Record<string, readonly CastMember[] | undefined>> = {
  'rivu-zizi': [{ art: 'nova-portrait', name: 'Nova', role: 'Runner' }],
  'zevova-duvi': [
    { art: 'explorer-portrait', name: 'The Explorer', role: 'Runner' },
    { art: 'zevova-duvi-villain', name: 'Stone Golem', role: 'Hunter' },
  ],
  'vavadi-rozi': [{ art: 'juni-portrait', name: 'Juni', role: 'Runner' }],
};

export function GameCast({ slug }: { readonly slug: string }) {
  const cast = GAME_CAST[slug];
  // A game without a cast needs no entry. An empty list would pass this test and draw the heading
  // alone.
  if (!cast) return null;
  // One member alone gets a portrait 240 high, two or more get 170. They share the width equally,
  // up to 260 each.
  return (
    <Card gap={space.md}>
      <AppText variant="heading" header>
        Meet the cast
      </AppText>
      <Row justify="center" align="flex-start" gap={space.md}>
        {cast.map(({ art, name, role }) => (
          <View key={art} style={styles.member}>
            <ArtImage
              uri={charArt(art)}
              width="100%"
              height={cast.length === 1 ? 240 : 170}
              contentFit="cover"
              fallback={<Gradient colors="primaryHero" style={StyleSheet.absoluteFill} />}
              style={styles.portrait}
            />
            <AppText variant="strong" center>
              {name}
            </AppText>
            <AppText variant="caption" muted center>
              {role}
            </AppText>
          </View>
        ))}
      </Row>
    </Card>
  );
}

const styles = StyleSheet.create({
  member: { flex: 1, maxWidth: 260 },
  portrait: { marginBottom: space.sm, borderRadius: radius.control, overflow: 'hidden' },
});
