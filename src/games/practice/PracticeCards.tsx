/*
 * Shows up to two cards after a practice round, each with a button that leads to the paid games.
 * The data comes from two hooks that give null until something is known, and the text functions
 * turn it into titles and bodies. Without data a card is left out, so nothing is drawn while both
 * are missing.
 */
import Ionicons from '@expo/vector-icons/Ionicons';
import { router } from 'expo-router';
import { useState, type ComponentProps } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { now } from '@/core/device/clock';
import { appFonts } from '@/kit/theme/appFonts';
import { useAppTheme } from '@/kit/theme/useAppTheme';
import { GameButton } from '@/play/kit/GameButton';

import { gameNightTexts, nudgeTexts } from './cardTexts';
import { useGameNight } from './useGameNight';
import { usePracticeNudge } from './usePracticeNudge';

/** The cards shown after a practice round: what the score would have won, and tonight's Game Night. */
export function PracticeCards({ gameSlug, score }: { readonly gameSlug: string; readonly score: number }) {
  const { colors } = useAppTheme();
  // `now` is passed uncalled, so React runs it once at mount. Later renders keep that time, and
  // the countdown in the title stays as it was when the cards opened.
  const [openedAt] = useState(now);
  const nudge = usePracticeNudge(gameSlug, score);
  const night = useGameNight();
  // Null can come from the hook or from the text function, which rejects a night that is over;
  // both hide the card.
  const nightTexts = night && gameNightTexts(night, openedAt);
  return (
    <>
      {nudge ? (
        <Card
          {...nudgeTexts(nudge)}
          border={colors.cardBorder}
          button="Enter a paid group"
          icon="trophy-outline"
          iconColor={colors.cta}
        />
      ) : null}
      {nightTexts ? (
        <Card {...nightTexts} border={colors.orange} button="See paid games" icon="moon" iconColor={colors.orange} />
      ) : null}
    </>
  );
}

type CardProps = {
  readonly title: string;
  readonly body: string;
  readonly button: string;
  readonly icon: ComponentProps<typeof Ionicons>['name'];
  readonly iconColor: string;
  readonly border: string;
};

/**
 * Both cards share this layout and the same destination. Only the texts, the icon and the accent
 * colours differ, so a card that should lead elsewhere needs a new prop.
 */
function Card({ title, body, button, icon, iconColor, border }: CardProps) {
  const { colors } = useAppTheme();
  return (
    <View style={[styles.card, { backgroundColor: colors.cardSurface, borderColor: border }]}>
      <View style={styles.titleRow}>
        <Ionicons color={iconColor} name={icon} size={18} />
        <Text style={[styles.title, { color: colors.onBackground }]}>{title}</Text>
      </View>
      <Text style={[styles.body, { color: colors.mutedText }]}>{body}</Text>
      <GameButton
        buttonColor={colors.cta}
        mode="contained"
        onPress={() => router.navigate('/user/tournaments')}
        style={styles.button}
        textColor={colors.onCta}
      >
        {button}
      </GameButton>
    </View>
  );
}

const styles = StyleSheet.create({
  card: { gap: 6, padding: 14, borderRadius: 12, borderWidth: 1 },
  titleRow: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  title: { flex: 1, fontFamily: appFonts.poppins.semiBold, fontSize: 14, lineHeight: 20 },
  body: { fontFamily: appFonts.poppins.regular, fontSize: 12, lineHeight: 18 },
  button: { marginTop: 4, borderRadius: 12 },
});
