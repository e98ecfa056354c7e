import { PinPromptModal } from '@/security/step-up/PinPromptModal';
import { SendingPayment } from '@/wallet/SendingPayment';

import { ConfirmWithdrawalSheet } from './ConfirmWithdrawalSheet';
import { useWithdraw } from './useWithdraw';
import { WithdrawEntryStep } from './WithdrawEntryStep';
import { WithdrawFailure, WithdrawSuccess } from './WithdrawResults';

export function WithdrawScreen() {
  const { state, entry, live, error, repeatsUnconfirmed, review, backToEntry, confirm, cancelStepUp, submit } =
    useWithdraw();

  if (state.step === 'PROCESSING') return <SendingPayment visible title="Sending funds…" />;
  if (state.step === 'SUCCESS') {
    return <WithdrawSuccess state={state} entry={entry} live={live} onTryAgain={backToEntry} />;
  }
  if (state.step === 'FAILURE') return <WithdrawFailure state={state} onTryAgain={backToEntry} />;

  const sheet = state.step === 'CONFIRM' ? (state.cover ?? 'confirmation') : null;
  return (
    <>
      <WithdrawEntryStep entry={entry} error={error} onReview={review} />
      <ConfirmWithdrawalSheet
        visible={sheet === 'confirmation' || sheet === 'stepUp'}
        entry={entry}
        repeatsUnconfirmed={repeatsUnconfirmed}
        onBack={backToEntry}
        onConfirm={confirm}
      />
      <PinPromptModal
        visible={sheet === 'stepUp'}
        purpose="stepup-withdrawal"
        amount={entry.figures.amount / 100}
        currency={entry.currency}
        targetId={entry.account?.id}
        title="Confirm withdrawal"
        subtitle="Confirm with your PIN or biometrics to send this withdrawal."
        onCancel={cancelStepUp}
        onVerified={(stepUpToken) => void submit(stepUpToken)}
      />
    </>
  );
}
