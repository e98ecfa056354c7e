/*
 * Turns the current step of useStaticAccountSetup into a page. The hook works out the step from
 * its requests and from the page the player has reached; the views here only call back into it
 * (begin, nameConfirmed, create), which moves the step on and swaps the page.
 */
import { ActivityIndicator, StyleSheet } from 'react-native';

import { AppText } from '@/kit/controls/AppText';
import { BackHeader } from '@/kit/controls/BackHeader';
import { Screen } from '@/kit/controls/Screen';
import { EmptyState } from '@/kit/data/EmptyState';
import { LoadFailure } from '@/kit/data/LoadFailure';
import { useAppTheme } from '@/kit/theme/useAppTheme';
import { LegalNameConfirm } from '@/wallet/LegalNameConfirm';
import { StatusMessage } from '@/wallet/StatusMessage';
import { WaitingRipples } from '@/wallet/WaitingRipples';

import { StaticAccountBenefits } from './StaticAccountBenefits';
import { StaticAccountCard } from './StaticAccountCard';
import { StaticAccountForm } from './StaticAccountForm';
import { type StaticAccountSetup, useStaticAccountSetup } from './useStaticAccountSetup';

/** Shows the player's personal account number, or walks them through getting one. */
export function StaticAccountSetupScreen() {
  // The hook must stay up here, outside the keyed Screen. A new key remounts everything below it,
  // and state kept there, such as the consent, would be lost at each step.
  const setup = useStaticAccountSetup();
  return (
    // Each step has a scroll position of its own.
    <Screen
      key={setup.step}
      narrow
      header={<BackHeader title="Your account number" fallbackHref="/user/wallet/deposit" />}
      scroll
    >
      <StepView setup={setup} />
    </Screen>
  );
}

/**
 * The cases cover every SetupStep and there is no default, so a new step needs a case of its own
 * or the screen has no content for it.
 */
function StepView({ setup }: { readonly setup: StaticAccountSetup }) {
  const { colors } = useAppTheme();
  switch (setup.step) {
    case 'LOADING':
      return <ActivityIndicator aria-label="Loading" size="large" color={colors.accent} style={styles.centred} />;
    // The load goes in whole because Retry has to run the same request again.
    case 'FAILED':
      return <LoadFailure load={setup.load} place="content" />;
    case 'UNAVAILABLE':
      return (
        <EmptyState
          icon="time-outline"
          title="Coming soon"
          text="Personal account numbers are rolling out gradually. You can still add money by bank transfer, USSD or OPay right now."
          style={styles.centred}
        />
      );
    case 'WHY':
      return <StaticAccountBenefits onContinue={setup.begin} />;
    // Reached from WHY only when begin finds that the name needs confirming; otherwise that step
    // is passed over.
    case 'CONFIRM_NAME':
      return <LegalNameConfirm purpose="static" onConfirmed={setup.nameConfirmed} />;
    case 'DETAILS':
      return <StaticAccountForm setup={setup} />;
    // This takes the form's place while the request runs, so the button cannot be pressed a second
    // time.
    case 'CREATING':
      return (
        <StatusMessage
          mark={
            <WaitingRipples
              mode="waiting"
              color={colors.primaryLight}
              coreColor={colors.primary}
              iconColor={colors.onPrimary}
            />
          }
          title="Creating your account number…"
          text="Your bank is checking your details. This usually takes a few seconds."
        />
      );
    // Reached both after a creation and at once by a player who already has a number. The step is
    // DONE only when there is an account, so the check below just narrows the type.
    case 'DONE':
      return (
        <>
          <AppText variant="title" size={20} header>
            {"It's yours to keep"}
          </AppText>
          {setup.account ? <StaticAccountCard account={setup.account} symbol="₦" /> : null}
          <AppText muted>
            {
              "Money you send to this number lands in your Brevanto wallet automatically — usually within moments of your bank sending it. We'll notify you each time."
            }
          </AppText>
          <AppText muted>{"You'll always find it at the top of your Wallet and on Deposit."}</AppText>
        </>
      );
  }
}

const styles = StyleSheet.create({ centred: { flexGrow: 1, justifyContent: 'center' } });
