import { StyleSheet, View } from 'react-native';

import { useClock } from '@/core/device/clock';
import { AppText } from '@/kit/controls/AppText';
import { CopyButton } from '@/kit/controls/CopyButton';
import { Icon } from '@/kit/controls/Icon';
import { IconButton } from '@/kit/controls/IconButton';
import { Pill } from '@/kit/controls/Pill';
import { Row } from '@/kit/controls/Row';
import { Touchable } from '@/kit/controls/Touchable';
import { shareText } from '@/kit/messages/shareText';
import { radius, space } from '@/kit/theme/tokens';
import { useAppTheme } from '@/kit/theme/useAppTheme';
import type { StaticAccount } from '@/wallet/depositTypes';
import { DetailRow } from '@/wallet/DetailRow';
import { displayBankName } from '@/wallet/payInTexts';
import { WalletCardSurface } from '@/wallet/WalletCardSurface';

import { accountStatusLine, READY_TO_RECEIVE } from './accountStatusLine';

type Props = {
  readonly account: StaticAccount;
  readonly symbol: string;
  readonly variant?: 'full' | 'compact';
  /** What a press on the compact card does. */
  readonly onOpen?: () => void;
};

/** The personal account number as a bank card. */
export function StaticAccountCard({ variant = 'full', ...props }: Props) {
  return variant === 'compact' ? <CompactCard {...props} /> : <FullCard {...props} />;
}

function CompactCard({ account, onOpen }: Props) {
  const { account_number, bank_name, account_name } = account;
  return (
    <View>
      <Touchable
        label={`Your Brevanto account number ${account_number}, ${displayBankName(bank_name)}, account name ${account_name}. Opens the full card.`}
        onPress={onOpen}
      >
        <WalletCardSurface>
          <Row gap={space.md} style={styles.besideCopy}>
            <Icon name="business-outline" size={22} color="walletCardText" />
            <View style={styles.fill}>
              <AppText variant="overline" size={10} color="walletCardLabelStrong">
                YOUR ACCOUNT NUMBER
              </AppText>
              <AppText weight="bold" size={20} color="walletCardText" tabular selectable numberOfLines={1}>
                {account_number}
              </AppText>
            </View>
          </Row>
          <DetailsBox account={account} bankLines={1} />
          <Row gap={space.xs}>
            <StatusLine text={READY_TO_RECEIVE} />
            <AppText variant="caption" color="walletCardLabelStrong">
              Tap to see full card
            </AppText>
            <Icon name="chevron-forward" size={14} color="walletCardLabelStrong" />
          </Row>
        </WalletCardSurface>
      </Touchable>
      {/* On top of the card and not inside it: screen readers can't reach a button within a button. */}
      <CopyNumber number={account_number} compact />
    </View>
  );
}

function FullCard({ account, symbol }: Props) {
  const { colors } = useAppTheme();
  const { account_number, bank_name, account_name } = account;
  const status = useClock((nowMs) => accountStatusLine(account, symbol, nowMs));
  const message = `Account number: ${account_number}\nBank: ${displayBankName(bank_name)}\nAccount name: ${account_name}`;
  return (
    <WalletCardSurface>
      <Row>
        <Icon name="business-outline" color="walletCardText" />
        <AppText variant="strong" color="walletCardText" style={styles.fill}>
          Brevanto account
        </AppText>
        {account.identity_verified ? (
          <Pill
            label="Verified"
            icon="shield-checkmark"
            variant="solid"
            color="walletCardChipStrong"
            textColor="successBright"
          />
        ) : null}
      </Row>
      <View>
        <AppText variant="overline" color="walletCardLabelStrong">
          ACCOUNT NUMBER
        </AppText>
        <AppText
          variant="display"
          color="walletCardText"
          tabular
          selectable
          header
          accessibilityLabel={`Account number ${account_number.split('').join(' ')}`}
          style={styles.number}
        >
          {account_number}
        </AppText>
      </View>
      <DetailsBox account={account} />
      <StatusLine text={status} />
      <Row>
        <CopyNumber number={account_number} />
        <IconButton
          icon="share-social-outline"
          label="Share account details"
          color="walletCardText"
          onPress={() => shareText({ message })}
          style={{ borderRadius: radius.control, backgroundColor: colors.walletCardChip }}
        />
      </Row>
      <AppText size={11} color="walletCardTextSecondary">
        {
          'Send any amount from any bank app or USSD, any time — it lands in your wallet automatically. Save it as "Brevanto" in your bank app.'
        }
      </AppText>
    </WalletCardSurface>
  );
}

function DetailsBox({ account, bankLines }: { readonly account: StaticAccount; readonly bankLines?: number }) {
  const { colors } = useAppTheme();
  return (
    <View style={[styles.details, { backgroundColor: colors.walletCardChip }]}>
      <DetailRow label="Bank" value={displayBankName(account.bank_name)} lines={bankLines} onGradient />
      <View style={{ height: StyleSheet.hairlineWidth, backgroundColor: colors.walletCardDivider }} />
      <DetailRow label="Account name" value={account.account_name} onGradient />
    </View>
  );
}

function StatusLine({ text }: { readonly text: string }) {
  const { colors } = useAppTheme();
  return (
    <Row style={styles.status}>
      <View style={[styles.dot, { backgroundColor: colors.successBright }]} />
      <AppText variant="caption" color="walletCardText" style={styles.fill}>
        {text}
      </AppText>
    </Row>
  );
}

function CopyNumber({ number, compact }: { readonly number: string; readonly compact?: boolean }) {
  return (
    <CopyButton
      text={number}
      withHaptic
      label={compact ? 'Copy' : 'Copy number'}
      accessibilityLabel="Copy account number"
      variant="cta"
      size={compact ? 'small' : 'medium'}
      style={compact ? styles.cornerCopy : styles.fill}
    />
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  besideCopy: { paddingRight: 92 },
  cornerCopy: { position: 'absolute', top: space.lg + space.xs, right: space.lg },
  number: { letterSpacing: 1.5 },
  details: { gap: space.sm, padding: space.md, borderRadius: radius.control },
  status: { flexGrow: 1, flexShrink: 1 },
  dot: { width: 8, height: 8, borderRadius: 4 },
});
