/*
 * Shows the Google and Facebook buttons and also finishes a sign-in that returns through the
 * screen's URL. A button press goes to `handleSocialLogin`, for Facebook possibly after the
 * account sheet. A redirect instead arrives as route parameters, which the effect hands to
 * `completeOAuthCode` and then removes from the URL.
 */
import { useLocalSearchParams, useRouter } from 'expo-router';
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { SocialProvidersEnum } from '@/core/enums';
import { AppText } from '@/kit/controls/AppText';
import { Picture } from '@/kit/controls/Picture';
import { Touchable } from '@/kit/controls/Touchable';
import { useAction } from '@/kit/data/useAction';
import { nativeFacebookAvailable } from '@/platform/facebookSignIn';
import { useAppStore } from '@/store/hooks';
import facebookPicture from '@assets/images/auth/facebook_with_bg.png';
import googlePicture from '@assets/images/auth/google_with_bg.png';
import orLine from '@assets/images/auth/social-login-or-line.png';

import { FacebookAccountSheet } from './FacebookAccountSheet';
import type { BrowserProvider } from './socialRequest';
import { completeOAuthCode, handleSocialLogin } from './socialSignIn';

type Props = { readonly sectionTitle?: string };

/**
 * `forceAccountChooser` is left out for Google and when the sheet was not shown.
 */
type Choice = { readonly provider: BrowserProvider; readonly forceAccountChooser?: boolean };

/** Google and Facebook, for signing in and for signing up. */
export function SocialLoginUI({ sectionTitle = 'Sign In With' }: Props) {
  const store = useAppStore();
  const router = useRouter();
  // Present only after a provider's redirect. They are unchecked input here; `completeOAuthCode`
  // compares `state` with the stored request.
  const { code, state, login_provider } = useLocalSearchParams();
  const [asksForAccount, setAsksForAccount] = useState(false);
  const { GOOGLE, FACEBOOK } = SocialProvidersEnum;

  useEffect(() => {
    // Clearing the parameters below runs this effect again, and that second run ends here.
    if (!code) return;
    void completeOAuthCode(store, { code, state, login_provider });
    // Clear the used code from the URL so that a reload doesn't retry it. At launch the router accepts this only on the
    // next tick.
    const timer = setTimeout(
      () => router.setParams({ code: undefined, state: undefined, login_provider: undefined }),
      0,
    );
    // Cancels a pending clear if the screen unmounts or the parameters change first. The exchange
    // itself goes on, as it was given its own copy of the values.
    return () => clearTimeout(timer);
  }, [store, router, code, state, login_provider]);

  const { run: signInWith } = useAction(({ provider, ...options }: Choice) =>
    handleSocialLogin(store, provider, options),
  );
  // The sheet appears only where native Facebook sign-in exists, because `handleSocialLogin`
  // passes the account choice to the native call alone and the web page would ignore it.
  const openFacebook = () =>
    nativeFacebookAvailable() ? setAsksForAccount(true) : void signInWith({ provider: FACEBOOK });

  return (
    <View style={styles.section}>
      <Picture source={orLine} style={styles.line} contentFit="contain" />
      <AppText weight="medium" size={16} style={styles.title}>
        {sectionTitle}
      </AppText>
      <View style={styles.row}>
        <ProviderButton name="Google" picture={googlePicture} onPress={() => void signInWith({ provider: GOOGLE })} />
        <ProviderButton name="Facebook" picture={facebookPicture} onPress={openFacebook} />
      </View>
      <AppText size={13} center muted style={styles.consent}>
        New here? We'll email you occasional product news and offers. You can turn this off any time in Settings.
      </AppText>
      <FacebookAccountSheet
        visible={asksForAccount}
        onClose={() => setAsksForAccount(false)}
        onChoose={(forceAccountChooser) => void signInWith({ provider: FACEBOOK, forceAccountChooser })}
      />
    </View>
  );
}

/**
 * `picture` is a number because React Native's bundler turns an imported image into an asset id.
 */
type ButtonProps = { readonly name: string; readonly picture: number; readonly onPress: () => void };

/**
 * The button shows only a picture, so the label is what gives a screen reader its name.
 */
function ProviderButton({ name, picture, onPress }: ButtonProps) {
  return (
    <Touchable label={`Sign in with ${name}`} onPress={onPress}>
      <Picture source={picture} style={styles.picture} />
    </Touchable>
  );
}

/**
 * The line's height comes from its width through `aspectRatio`: 320 wide gives 320 / 16 = 20 high.
 * The picture's radius of 25 is half its 50, which makes it a circle.
 */
const styles = StyleSheet.create({
  section: { alignItems: 'center', marginTop: 28 },
  line: { width: '100%', height: undefined, aspectRatio: 16, opacity: 0.8 },
  title: { marginTop: 14 },
  row: { flexDirection: 'row', gap: 24, marginTop: 16 },
  picture: { width: 50, height: 50, borderRadius: 25 },
  consent: { maxWidth: 360, marginTop: 20 },
});
