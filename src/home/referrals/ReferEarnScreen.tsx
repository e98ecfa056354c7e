/*
 * Shows the page where a player copies or shares their invite code, reads how the reward works and
 * looks through the friends who joined. The outer component supplies the scrolling frame and
 * skeleton, while the inner one takes its data from a single useReferEarn call and hands it down
 * to the cards. Whether terms are present decides the heading, the steps and the text of an empty
 * list alike, so these agree with each other. A load error takes the place of the referral list
 * alone, and the code card above it stays usable.
 */
import { StyleSheet } from 'react-native';

import { HowItWorksSteps } from '@/home/HowItWorksSteps';
import { DarkCard } from '@/home/sections/DarkCard';
import { AppText } from '@/kit/controls/AppText';
import { BackHeader } from '@/kit/controls/BackHeader';
import { Button } from '@/kit/controls/Button';
import { Card } from '@/kit/controls/Card';
import { Icon } from '@/kit/controls/Icon';
import { IconBadge } from '@/kit/controls/IconBadge';
import { Screen } from '@/kit/controls/Screen';
import { SectionHeader } from '@/kit/controls/SectionHeader';
import { Touchable } from '@/kit/controls/Touchable';
import { useCopy } from '@/kit/controls/useCopy';
import { Skeleton } from '@/kit/data/Skeleton';
import { useHold } from '@/kit/data/useHold';
import { ErrorBanner } from '@/kit/messages/ErrorBanner';
import { radius, space } from '@/kit/theme/tokens';
import { useAppTheme } from '@/kit/theme/useAppTheme';

import { InviteClaimCard } from './InviteClaimCard';
import { referralSteps } from './referralTexts';
import { useReferEarn } from './useReferEarn';
import { YourReferrals } from './YourReferrals';

export function ReferEarnScreen() {
  return (
    <Screen
      scroll
      narrow
      header={<BackHeader title="Refer & Earn" fallbackHref="/user/account" />}
      skeleton={<Skeleton count={3} height={190} />}
    >
      <ReferEarn />
    </Screen>
  );
}

/**
 * The introduction has three wordings. With terms it quotes the offer; without terms but with the
 * configuration loaded it adds that no reward is running; without the configuration it says
 * neither, because the reward is then unknown rather than absent.
 */
function ReferEarn() {
  const { summary, error, retry, code, isTermsKnown, isAwaited, terms, offer, claim, share } = useReferEarn();
  // The awaited flag comes from the monetization configuration, not from the referral load, so a
  // slow list of friends is not what this hold waits for.
  useHold(isAwaited, 'optional');
  return (
    <>
      <DarkCard colors="walletCard" style={styles.centred}>
        <IconBadge icon="gift" color="cta" size={64} round />
        <AppText variant="title" size={19} center header>
          {terms ? 'Invite friends, earn a bonus' : 'Invite friends to play'}
        </AppText>
        <AppText center>
          {terms
            ? `Share your code: ${offer}.`
            : `Share your code and play together.${isTermsKnown ? ' There is no invite reward running right now.' : ''}`}
        </AppText>
      </DarkCard>
      <CodeCard code={code} onShare={share} />
      {claim ? <InviteClaimCard {...claim} /> : null}
      <SectionHeader title="How it works" />
      <Card>
        <HowItWorksSteps steps={referralSteps(terms, offer)} />
      </Card>
      <SectionHeader title="Your referrals" />
      {error ? (
        <ErrorBanner error={error} onRetry={retry} dismissible={false} />
      ) : (
        <YourReferrals summary={summary} hasReward={terms !== undefined} />
      )}
    </>
  );
}

/**
 * The label names only the action, so the code itself is passed as the accessibility hint. One
 * copied flag changes the icon, the colour and the caption together, and the caption is a polite
 * live region so that the change can be announced without interrupting speech.
 */
function CodeCard({ code, onShare }: { readonly code: string; readonly onShare: () => unknown }) {
  const { colors } = useAppTheme();
  const { copied, copy } = useCopy();
  return (
    <Card style={styles.centred}>
      <AppText variant="overline" muted>
        YOUR CODE
      </AppText>
      <Touchable
        label="Copy code"
        accessibilityHint={code}
        onPress={() => copy(code)}
        style={[styles.code, { backgroundColor: colors.primarySurface, borderColor: colors.accent }]}
      >
        <AppText variant="title" style={styles.letters}>
          {code}
        </AppText>
        <Icon name={copied ? 'checkmark' : 'copy-outline'} color={copied ? 'successText' : 'accent'} />
      </Touchable>
      <AppText variant="caption" color={copied ? 'successText' : 'mutedText'} aria-live="polite">
        {copied ? 'Copied!' : 'Tap to copy'}
      </AppText>
      <Button label="Share invite" icon="share-social-outline" onPress={onShare} style={styles.share} />
    </Card>
  );
}

/**
 * The letters may shrink so that a long code gives way to the icon beside it. The share button
 * stretches because the card centres its children, which would otherwise leave it only as wide as
 * its content.
 */
const styles = StyleSheet.create({
  centred: { alignItems: 'center' },
  code: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.md,
    paddingHorizontal: space.xl,
    paddingVertical: space.md,
    borderRadius: radius.round,
    borderWidth: 1,
    borderStyle: 'dashed',
  },
  letters: { flexShrink: 1, letterSpacing: 2 },
  share: { alignSelf: 'stretch', marginTop: space.xs },
});
