/*
 * Draws two cards for a game's page, how to play and what earns extra points. Each is left out
 * when it has nothing to say, so the page can place both without asking first.
 */
import { StyleSheet, View } from 'react-native';
import * as v from 'valibot';

import { useAppContent } from '@/account/useAppContent';
import { AppText } from '@/kit/controls/AppText';
import { Card } from '@/kit/controls/Card';
import { IconLine } from '@/kit/controls/IconLine';
import { Row } from '@/kit/controls/Row';
import { space } from '@/kit/theme/tokens';
import { useAppTheme } from '@/kit/theme/useAppTheme';

import { HOW_TO_PLAY_FALLBACK, howToPlayDoc } from './howToPlayTexts';
import { boostersFor } from './scoreBoosters';

type Props = { readonly slug: string };

/** Give it the slug as its key: the content hook keeps the last game's document while the next one loads. */
export function HowToPlayCard({ slug }: Props) {
  const { colors } = useAppTheme();
  const { data: sent } = useAppContent<unknown>(`game-how-to-play-${slug}`, null);
  // The content is typed as unknown and is checked against the schema before use. If it is null,
  // or has a string where the list of steps belongs, the built-in text for the slug is used, and
  // there may be none.
  const doc = v.is(howToPlayDoc, sent) ? sent : HOW_TO_PLAY_FALLBACK[slug];
  // Content that passes the check but has an empty title or no steps hides the card; it doesn't
  // bring back the built-in text.
  if (!doc?.title || doc.steps.length === 0) return null;
  return (
    <Card gap={space.md}>
      <AppText variant="heading" header>
        {doc.title}
      </AppText>
      {doc.steps.map((step, index) => (
        <Row key={index} align="flex-start" gap={space.md}>
          <View style={[styles.bullet, { backgroundColor: colors.accent }]} />
          <AppText style={styles.step}>{step}</AppText>
        </Row>
      ))}
    </Card>
  );
}

export function ExtraPointsCard({ slug }: Props) {
  const lines = boostersFor(slug);
  if (lines.length === 0) return null;
  // The icon is the key, so two lines of one game mustn't share an icon.
  return (
    <Card gap={space.md}>
      <AppText variant="heading" header>
        Extra points
      </AppText>
      {lines.map(({ icon, line }) => (
        <IconLine key={icon} icon={icon} iconColor="cta" variant="body" color="onBackground">
          {line}
        </IconLine>
      ))}
    </Card>
  );
}

const styles = StyleSheet.create({
  bullet: { width: 8, height: 8, marginTop: 6, borderRadius: 4 },
  step: { flex: 1 },
});
