/*
 * Invites the player to host a game and opens the host route when pressed. The elite flag swaps
 * the icon and the words, while the layout and the route stay the same for both forms.
 */
import { router } from 'expo-router';
import { StyleSheet, View } from 'react-native';

import { AppText } from '@/kit/controls/AppText';
import { Card } from '@/kit/controls/Card';
import { IconBadge } from '@/kit/controls/IconBadge';
import { Pill } from '@/kit/controls/Pill';
import { Row } from '@/kit/controls/Row';
import { space } from '@/kit/theme/tokens';
import { HOST_ROUTE } from '@/tournaments/tournamentRoutes';

/**
 * The const assertion keeps each icon as a literal name. Widened to a plain string, it would no
 * longer fit a prop that accepts only known icon names.
 */
const FORMS = {
  regular: {
    icon: 'people',
    eyebrow: 'PLAY WITH YOUR FRIENDS',
    title: 'Host your own game',
    text: 'Pick any game and your own price, any day. Invite friends with a code: the best score takes the pot.',
  },
  elite: {
    icon: 'trophy',
    eyebrow: 'ELITE GAMES',
    title: 'Host an Elite game',
    text: 'Pick any game and your own price, any day. It is an Elite game: other Elite players can join, or invite friends with a code. The best score takes the pot.',
  },
} as const;

export function HostGameCard({ elite = false }: { readonly elite?: boolean }) {
  const { icon, eyebrow, title, text } = elite ? FORMS.elite : FORMS.regular;
  // The card itself takes the press. The pill has no handler of its own and only looks like a
  // button, so the card's spoken label has to carry both the action and the explanation.
  return (
    <Card tint="primary" label={`Host a game. ${text}`} onPress={() => router.push(HOST_ROUTE)}>
      <Row gap={space.md}>
        <IconBadge icon={icon} size={44} round />
        <View style={styles.titles}>
          <AppText variant="overline" color="accent">
            {eyebrow}
          </AppText>
          <AppText variant="heading">{title}</AppText>
        </View>
      </Row>
      <AppText size={13}>{text}</AppText>
      <Pill label="Host a game ›" variant="solid" size={13} style={styles.action} />
    </Card>
  );
}

const styles = StyleSheet.create({
  titles: { flex: 1 },
  action: { alignSelf: 'flex-start', paddingHorizontal: space.lg, paddingVertical: space.sm },
});
