/*
 * Shows a scrolling landing page with up to two ways on: opening the APK's address, or continuing,
 * which hands control to the parent through `onContinue`. The download button needs
 * `SHOW_APK_DOWNLOAD` and a device other than 'ios'; `detectDeviceTarget` answers 'other' here, so
 * the setting alone decides. The page keeps no state of its own.
 */
import { ScrollView, StyleSheet } from 'react-native';

import { AppButton } from '@/kit/controls/AppButton';
import { AppText } from '@/kit/controls/AppText';
import { Picture } from '@/kit/controls/Picture';
import { publicTheme } from '@/kit/theme/themes';
import { openUrl } from '@/platform/openUrl';
import header from '@assets/images/splash/splash-landscape-2560x1440.webp';

import { InstallAppBanner } from './InstallAppBanner';
import { APK_URL, detectDeviceTarget, markContinuedOnWeb, SHOW_APK_DOWNLOAD } from './webLanding';

/**
 * Read once when the module loads, so that the style sheet below can use the colours too. They
 * don't follow a change of theme.
 */
const { colors } = publicTheme;

/** The first page of a visitor of the web app. */
export function WebLandingScreen({ onContinue }: { readonly onContinue: () => void }) {
  return (
    <ScrollView style={styles.page} contentContainerStyle={styles.content}>
      <Picture source={header} contentFit="cover" label="Brevanto" style={styles.header} />
      <AppText header weight="bold" size={26} center color={colors.onBackground}>
        Skill-game tournaments. Your score decides.
      </AppText>
      <AppText size={15} center color={colors.onBackground} style={styles.line}>
        Pay an entry, beat real players on score alone, and withdraw your prizes in naira (₦) or cedis (GH₵) to your
        bank or mobile money.
      </AppText>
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
          // The mark comes before `onContinue`, so whatever the parent does next runs after it.
          markContinuedOnWeb();
          onContinue();
        }}
      >
        Continue on web
      </AppButton>
      <InstallAppBanner flush />
      <AppText weight="semiBold" size={12} color={colors.cream} style={styles.tagline}>
        PLAY · COMPETE · GET PAID
      </AppText>
    </ScrollView>
  );
}

/**
 * `flexGrow` lets short content fill the page and be centred, while longer content grows past it
 * and scrolls. The header's height follows from its width: at the full 560 it is 560 / 1.75 = 320.
 */
const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: colors.onboardingBackground },
  content: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', gap: 16, padding: 24 },
  header: { width: '100%', maxWidth: 560, aspectRatio: 1.75, borderRadius: 20 },
  line: { maxWidth: 480 },
  button: { width: '100%', maxWidth: 360 },
  tagline: { letterSpacing: 2 },
});
