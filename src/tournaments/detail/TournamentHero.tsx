import { StyleSheet, View } from 'react-native';

import { AppText } from '@/kit/controls/AppText';
import { Gradient } from '@/kit/controls/Gradient';
import { Picture } from '@/kit/controls/Picture';
import { Pill } from '@/kit/controls/Pill';
import { Row } from '@/kit/controls/Row';
import { radius, space } from '@/kit/theme/tokens';
import type { Tournament } from '@/tournaments/tournamentTypes';

export const HERO_HEIGHT = 260;

export function TournamentHero({ tournament }: { readonly tournament: Tournament }) {
  const { cover_image_url, tier, scope, country_code, name, description } = tournament;
  const place = scope === 'GLOBAL' ? 'Global' : country_code || 'Local';
  return (
    <Gradient colors="featuredCardPurple" style={styles.hero}>
      {cover_image_url ? (
        <Picture source={cover_image_url} contentFit="cover" transition={200} style={StyleSheet.absoluteFill} />
      ) : null}
      <Gradient colors="tournamentDetailScrim" direction="down" style={StyleSheet.absoluteFill} />
      <Row>
        {tier ? <Pill label={tier} variant="solid" color="cta" textColor="onCta" /> : null}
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
    </Gradient>
  );
}

const styles = StyleSheet.create({
  hero: {
    height: HERO_HEIGHT,
    justifyContent: 'space-between',
    padding: space.lg,
    borderRadius: radius.card,
    overflow: 'hidden',
  },
  titles: { gap: space.xs },
});
