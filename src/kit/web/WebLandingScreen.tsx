import { Image } from 'expo-image';
import { ScrollView, StyleSheet, Text } from 'react-native';

import { AppButton } from '@/kit/controls/AppButton';
import { appFonts } from '@/kit/theme/appFonts';
import { publicTheme } from '@/kit/theme/themes';
import { openUrl } from '@/platform/openUrl';
import header from '@assets/images/splash/splash-landscape-2560x1440.webp';

import { InstallAppBanner } from './InstallAppBanner';
import { APK_URL, detectDeviceTarget, markContinuedOnWeb, SHOW_APK_DOWNLOAD } from './webLanding';

const { colors } = publicTheme;

/** The first page of a visitor of the web app. */
export function WebLandingScreen({ onContinue }: { readonly onContinue: () => void }) {
  return (
    <ScrollView style={styles.page} contentContainerStyle={styles.content}>
      <Image source={header} contentFit="cover" accessibilityLabel="Brevanto" style={styles.header} />
      <Text accessibilityRole="header" style={styles.headline}>
        Skill-game tournaments. Your score decides.
      </Text>
      <Text style={styles.line}>
        Pay an entry, beat real players on score alone, and withdraw your prizes in naira (₦) or cedis (GH₵) to your
        bank or mobile money.
      </Text>
      {SHOW_APK_DOWNLOAD && detectDeviceTarget() !== 'ios' ? (
        <AppButton
          mode="contained"
          buttonColor={colors.cta}
          textColor={colors.onCta}
          style={styles.button}
          onPress={() => void openUrl(APK_URL)}
        >
          Download for Android
        </AppButton>
      ) : null}
      <AppButton
        mode="outlined"
        textColor={colors.onBackground}
        style={styles.button}
        onPress={() => {
          markContinuedOnWeb();
          onContinue();
        }}
      >
        Continue on web
      </AppButton>
      <InstallAppBanner flush />
      <Text style={styles.tagline}>PLAY · COMPETE · GET PAID</Text>
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: colors.onboardingBackground },
  content: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', gap: 16, padding: 24 },
  header: { width: '100%', maxWidth: 560, aspectRatio: 1.75, borderRadius: 20 },
  headline: { fontFamily: appFonts.lexend.bold, fontSize: 26, textAlign: 'center', color: colors.onBackground },
  line: {
    maxWidth: 480,
    fontFamily: appFonts.lexend.regular,
    fontSize: 15,
    lineHeight: 23,
    textAlign: 'center',
    color: colors.onBackground,
  },
  button: { width: '100%', maxWidth: 360 },
  tagline: { fontFamily: appFonts.lexend.semiBold, fontSize: 12, letterSpacing: 2, color: colors.cream },
});
