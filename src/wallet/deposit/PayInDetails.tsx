/*
 * Turns the instruction of a started deposit into the card that tells the player how to pay. The
 * kind of instruction picks the card, while the rail only changes the wording for OPay. Values to
 * be carried into another app go through CopyRow, and the rows of a card share one clipboard
 * state. Coming back from an outside page is reported through onPageClosed.
 */
import { StyleSheet, View } from 'react-native';

import { AppText } from '@/kit/controls/AppText';
import { Button } from '@/kit/controls/Button';
import { Card, Divider } from '@/kit/controls/Card';
import { IconNote } from '@/kit/controls/IconNote';
import { Picture } from '@/kit/controls/Picture';
import { Row } from '@/kit/controls/Row';
import { useCopy } from '@/kit/controls/useCopy';
import { radius, space } from '@/kit/theme/tokens';
import { openExternally } from '@/messaging/kit/openLink';
import { openUrl } from '@/platform/openUrl';
import type { DepositStart } from '@/wallet/depositTypes';
import { DetailRow } from '@/wallet/DetailRow';
import { displayBankName, formatMinor } from '@/wallet/payInTexts';

type Props = { readonly start: DepositStart; readonly symbol: string; readonly onPageClosed: () => unknown };

const QR_SIDE = 220;

/** How to pay: an account, a code to dial, a page, a QR code or a prompt on the phone. */
export function PayInDetails({ start, symbol, onPageClosed }: Props) {
  const { instruction, payer_amount_minor: payerMinor } = start;
  // Shared by the rows of a card: copied is compared with each row's value, so copying the account
  // number can't leave the amount marked as copied as well.
  const clipboard = useCopy({ withHaptic: true });
  const amount = formatMinor(payerMinor, symbol);
  const isOpay = start.rail === 'opay';

  switch (instruction.kind) {
    case 'account':
      // The amount row shows one text and copies another: payerMinor 1250050 goes to the clipboard
      // as "12500.50". The figure already contains the customer fee, so the hint names the fee and
      // what the wallet gets, and is left out when the fee is zero.
      return (
        <Card>
          {/* A bank app takes the amount without a symbol or grouping. */}
          <CopyRow
            label="Transfer exactly"
            shown={amount}
            value={(payerMinor / 100).toFixed(2)}
            clipboard={clipboard}
          />
          <Divider />
          <CopyRow label="To account number" value={instruction.account_number} mono clipboard={clipboard} />
          <DetailRow label="Bank" value={displayBankName(instruction.bank_name)} />
          {instruction.account_name ? <DetailRow label="Account name" value={instruction.account_name} /> : null}
          {start.customer_fee_minor > 0 ? (
            <Hint
              text={`Includes ${formatMinor(start.customer_fee_minor, symbol)} payment fee. Your wallet gets ${formatMinor(start.amount_minor, symbol)}.`}
            />
          ) : null}
          {start.currency === 'GHS' ? (
            <IconNote icon="warning-outline" color="ctaText">
              Send the exact amount. A different amount fails and your bank refunds it — mobile money is quicker.
            </IconNote>
          ) : null}
        </Card>
      );
    case 'ussd':
      // In a tel: address a bare # would begin a fragment and the code would be cut off there, so
      // *123*50# is opened as tel:*123*50%23. The copied and shown code keeps its #.
      return (
        <Card gap={space.md}>
          <CopyRow
            label="Dial from the phone linked to your bank"
            value={instruction.dial}
            mono
            clipboard={clipboard}
          />
          <Button
            label="Dial now"
            icon="call"
            onPress={() => openUrl(`tel:${instruction.dial.replaceAll('#', '%23')}`)}
          />
          <Hint text={`1. Dial the code · 2. Confirm ${amount} with your PIN · 3. Come back here`} />
        </Card>
      );
    case 'redirect':
      // onPageClosed waits for the promise of openExternally to resolve. DepositWaiting passes the
      // watcher's check here, which is what makes the promise in the hint true.
      return (
        <Card gap={space.md}>
          <AppText variant="strong">{`${isOpay ? 'Log in to OPay and confirm' : 'Confirm the payment'} ${amount}`}</AppText>
          <Button
            label={isOpay ? 'Open OPay' : 'Continue'}
            iconAfter="open-outline"
            onPress={() => openExternally(instruction.url).then(onPageClosed)}
          />
          <Hint text="When you're done, come back — we check the moment you return." />
        </Card>
      );
    case 'qr': {
      const { qr_image: image } = instruction;
      // The image may be a complete data URI or bare base64. Only the bare form gets the prefix,
      // and it is then taken to be a PNG; prefixing both would break the complete one.
      return (
        <Card gap={space.md}>
          <AppText variant="strong" center>
            Scan with the OPay app on another phone
          </AppText>
          <Picture
            label="OPay payment QR code"
            source={{ uri: image.startsWith('data:') ? image : `data:image/png;base64,${image}` }}
            contentFit="contain"
            style={styles.qr}
          />
        </Card>
      );
    }
    case 'approve_on_phone':
      return (
        <Card>
          {instruction.message ? <AppText variant="strong">{instruction.message}</AppText> : null}
          <Hint text="No prompt after a minute? Check your MoMo balance is enough, then tap below to check again." />
        </Card>
      );
    case 'other':
      // Nothing can be drawn for a kind this app doesn't know. DepositWaiting explains it instead,
      // with its note about updating or paying another way.
      return null;
  }
}

type CopyRowProps = {
  readonly label: string;
  /** What goes to the clipboard. */
  readonly value: string;
  /**
   * What is displayed, if that differs from the copied value; left out, the value itself is shown.
   */
  readonly shown?: string;
  readonly mono?: boolean;
  readonly clipboard: ReturnType<typeof useCopy>;
};

function CopyRow({ label, value, shown = value, mono, clipboard }: CopyRowProps) {
  // Compared by value and not by row, so two rows holding the same text would both say "Copied".
  const isCopied = clipboard.copied === value;
  // Up to 13 characters get size 24, longer text gets 18: a ten-digit account number is large, a
  // 14-character amount is not. Text that is still too wide shrinks to stay on its single line,
  // because a wrapped number is easily misread.
  return (
    <View>
      <Hint text={label} />
      <Row>
        <AppText
          variant="title"
          size={shown.length > 13 ? 18 : 24}
          tabular
          selectable
          numberOfLines={1}
          adjustsFontSizeToFit
          style={[styles.value, mono && styles.mono]}
        >
          {shown}
        </AppText>
        <Button
          label={isCopied ? 'Copied' : 'Copy'}
          accessibilityLabel={`Copy ${shown}`}
          icon={isCopied ? 'checkmark' : 'copy-outline'}
          variant="outline"
          size="small"
          onPress={() => clipboard.copy(value)}
        />
      </Row>
    </View>
  );
}

function Hint({ text }: { readonly text: string }) {
  return (
    <AppText variant="caption" muted>
      {text}
    </AppText>
  );
}

const styles = StyleSheet.create({
  value: { flex: 1 },
  mono: { letterSpacing: 1 },
  // A scanner needs a white ground in dark mode too.
  qr: { width: QR_SIDE, height: QR_SIDE, alignSelf: 'center', borderRadius: radius.control, backgroundColor: 'white' },
});
