/*
 * Fills the screen with a notice that prize games belong in the phone app, and a button that goes
 * back to where the game was launched. `kind` picks the title and decides whether two more ways on
 * are offered: opening the app at `inAppPath`, and the download page. Both pass through `openUrl`,
 * while going back uses the room's own exit.
 */
import Ionicons from '@expo/vector-icons/Ionicons';
import { Pressable, ScrollView, StyleSheet, Text, View } from 'react-native';

import { openInAppUrl, PRIZE_IN_APP_MESSAGE } from '@/core/api/prizeDevice';
import { WEB_ORIGIN } from '@/core/settings/settings';
import { appFonts } from '@/kit/theme/appFonts';
import { useAppTheme } from '@/kit/theme/useAppTheme';
import { openUrl } from '@/platform/openUrl';
import { GameButton } from '@/play/kit/GameButton';
import { exitGameToOrigin } from '@/play/room/launchOrigin';

/**
 * Both props have defaults: without them the desktop notice is shown, and the path is the app's
 * root. An empty `inAppPath` leads to the root too, through the `||` where the link is built.
 */
type Props = {
  readonly kind?: 'desktop' | 'android-web';
  /** The route to open in the phone app. */
  readonly inAppPath?: string;
};

/** Shown instead of a prize game on a device where prize games are not allowed. */
export function PlayOnPhoneGate({ kind = 'desktop', inAppPath = '/' }: Props) {
  const { colors } = useAppTheme();
  // True only for a browser on Android, where the app can be opened on the same device. The
  // desktop kind gets neither link, just the message and "Go back".
  const isPhone = kind === 'android-web';
  return (
    <ScrollView contentContainerStyle={styles.column} style={{ backgroundColor: colors.background }}>
      <View accessibilityRole="alert" style={styles.notice}>
        <Ionicons color={colors.cta} name="phone-portrait-outline" size={56} />
        <Text accessibilityRole="header" style={[styles.title, { color: colors.onBackground }]}>
          {isPhone ? 'Play in the Brevanto app' : 'Prize games are played on your phone'}
        </Text>
        <Text style={[styles.text, { color: colors.onBackground }]}>{PRIZE_IN_APP_MESSAGE}</Text>
      </View>
      {isPhone ? (
        <>
          <GameButton
            buttonColor={colors.cta}
            mode="contained"
            onPress={() => openUrl(openInAppUrl(inAppPath || '/'))}
            textColor="#FFFFFF"
          >
            Play in the Brevanto app
          </GameButton>
          <Pressable accessibilityRole="link" onPress={() => openUrl(`${WEB_ORIGIN}/download/`)} style={styles.link}>
            <Text style={[styles.linkText, { color: colors.onBackground }]}>
              {`No app yet? Download it from ${WEB_ORIGIN.replace(/^https?:\/\//, '')}`}
            </Text>
          </Pressable>
        </>
      ) : null}
      <GameButton buttonColor={colors.primary} mode="contained" onPress={exitGameToOrigin} textColor="#FFFFFF">
        Go back
      </GameButton>
    </ScrollView>
  );
}

/**
 * `flexGrow` lets the column fill the screen, so a short notice is centred, yet a taller one can
 * still grow and scroll; `flex: 1` would hold it to the screen's height. The text link gets 44
 * points of height to be easy to hit.
 */
const styles = StyleSheet.create({
  column: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', gap: 16, padding: 28 },
  notice: { alignItems: 'center', gap: 14, maxWidth: 440 },
  title: { fontFamily: appFonts.lexend.bold, fontSize: 22, textAlign: 'center' },
  text: { fontFamily: appFonts.lexend.regular, fontSize: 15, lineHeight: 23, textAlign: 'center' },
  link: { minHeight: 44, justifyContent: 'center' },
  linkText: { fontFamily: appFonts.lexend.medium, fontSize: 13, textDecorationLine: 'underline', textAlign: 'center' },
});
