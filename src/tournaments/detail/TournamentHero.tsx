/*
 * Draws the banner of a tournament: its cover image with tags at the top and the name and
 * description at the bottom. It keeps no state and takes everything from the `tournament` it is
 * given.
 */
import { StyleSheet, View } from 'react-native';

import { AppText } from '@/kit/controls/AppText';
import { Pill } from '@/kit/controls/Pill';
import { Row } from '@/kit/controls/Row';
import { radius, space } from '@/kit/theme/tokens';
import { CoverImage } from '@/tournaments/CoverImage';
import { TierBadge } from '@/tournaments/tags/TierBadge';
import type { Tournament } from '@/tournaments/tournamentTypes';

export const HERO_HEIGHT = 260;

export function TournamentHero({ tournament }: { readonly tournament: Tournament }) {
  const { cover_image_url, tier, scope, country_code, name, description } = tournament;
  // 'GLOBAL' wins over any country code. With another scope, a code such as 'NG' is shown as it
  // stands, and `||` makes an empty code read "Local" just as a missing one does.
  const place = scope === 'GLOBAL' ? 'Global' : country_code || 'Local';
  return (
    <CoverImage
      uri={cover_image_url}
      height={HERO_HEIGHT}
      gradient="featuredCardPurple"
      scrim="tournamentDetailScrim"
      style={styles.hero}
    >
      <Row>
        {tier ? <TierBadge tier={tier} /> : null}
        <Pill label={place} icon="globe-outline" variant="solid" color="overlayDark" />
      </Row>
      <View style={styles.titles}>
        <AppText variant="title" color="onPrimary" header numberOfLines={2}>
          {name}
        </AppText>
        {description ? (
          <AppText color="walletCardLabelStrong" numberOfLines={2}>
            {description}
          </AppText>
        ) : null}
      </View>
    </CoverImage>
  );
}

/**
 * `space-between` pushes the tag row and the titles to opposite edges. That relies on the cover
 * having exactly these two children, so a third would land in the middle.
 */
const styles = StyleSheet.create({
  hero: { justifyContent: 'space-between', padding: space.lg, borderRadius: radius.card },
  titles: { gap: space.xs },
});
