/*
 * Tells players inside another app's built-in browser to open the page elsewhere, and renders
 * nothing otherwise. The agent is examined once when the module loads; the address is built when
 * the note renders and feeds both the copy button and the Chrome link.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { rememberedInvite } from '@/core/analytics/signupMemory';
import { AppButton } from '@/kit/controls/AppButton';
import { AppText } from '@/kit/controls/AppText';
import { useAppTheme } from '@/kit/theme/useAppTheme';
import { browserAgent, pageAddress } from '@/platform/browserPage';
import { copyText } from '@/platform/clipboard';
import { openUrl } from '@/platform/openUrl';

import { chromeIntentUrl, detectInAppBrowser, isAndroidAgent } from './inAppBrowser';

const agent = browserAgent();
/**
 * Evaluated once for the module's lifetime, since the agent string stays the same while the page
 * is loaded.
 */
const isInAppBrowser = detectInAppBrowser(agent) !== null;

/** Google blocks sign-in inside other apps' built-in browsers. This note helps the player open a real browser. */
export function InAppBrowserNote() {
  return isInAppBrowser ? <Note /> : null;
}

function Note() {
  const { colors } = useAppTheme();
  const [copied, setCopied] = useState(false);
  const address = addressWithInvite();
  // Null hides the Chrome button. That happens for an agent without "Android" in it, and also on
  // Android when the address is not https.
  const chromeLink = isAndroidAgent(agent) ? chromeIntentUrl(address) : null;
  // The label follows the result of the copy, so it does not claim "Copied" before `copyText` has
  // resolved.
  const copy = async () => setCopied(await copyText(address));

  return (
    <View style={[styles.card, { backgroundColor: colors.cardSurface, borderColor: colors.cardBorder }]}>
      <AppText variant="strong">For Google sign-in, open this page in Chrome or Safari</AppText>
      <AppText muted>Google sign-in does not work inside this app’s browser. Email sign-up works here.</AppText>
      <View style={styles.buttons}>
        <AppButton
          mode="outlined"
          textColor={colors.onBackground}
          accessibilityLabel={copied ? 'Link copied' : 'Copy link'}
          onPress={() => void copy()}
        >
          {copied ? 'Copied' : 'Copy link'}
        </AppButton>
        {chromeLink ? (
          <AppButton mode="outlined" textColor={colors.onBackground} onPress={() => void openUrl(chromeLink)}>
            Open in Chrome
          </AppButton>
        ) : null}
      </View>
    </View>
  );
}

/** The page's URL with the invite code added, since the other browser has not stored that code. */
function addressWithInvite(): string {
  const address = new URL(pageAddress());
  const invite = rememberedInvite();
  // An existing `ref` is kept: with ABC remembered, a page without `ref` gains `ref=ABC`, while
  // one with `ref=XYZ` stays as it is.
  if (invite && !address.searchParams.has('ref')) address.searchParams.set('ref', invite);
  return address.href;
}

const styles = StyleSheet.create({
  card: { marginTop: 20, padding: 16, gap: 8, borderRadius: 16, borderWidth: 1 },
  buttons: { flexDirection: 'row', flexWrap: 'wrap', gap: 10, marginTop: 4 },
});
