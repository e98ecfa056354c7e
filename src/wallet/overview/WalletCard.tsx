/*
 * Draws one wallet as a card: currency and wallet type beside an eye button, then the balance, a
 * bonus pill when there is a bonus, the money in flight and the action buttons. The masking flag
 * arrives as a prop and the eye only calls back, so the parent decides how many cards one press
 * masks. Amounts arrive in minor units and become text here, before they reach the pill. The
 * buttons depend on the read-only session and on two feature flags, and a notice explains a button
 * that a flag has taken away.
 */
import { useRouter } from 'expo-router';
import { StyleSheet, View } from 'react-native';

import { useReadOnlySession } from '@/account/useReadOnlySession';
import { useClock } from '@/core/device/clock';
import { CURRENCY_FLAGS, getCurrencySymbol } from '@/core/money/currencies';
import type { Wallet } from '@/core/money/walletSlice';
import { FEATURE_FLAG, useFeatureFlags } from '@/core/settings/featureFlags';
import { AppText } from '@/kit/controls/AppText';
import { Button } from '@/kit/controls/Button';
import { Icon } from '@/kit/controls/Icon';
import { IconButton } from '@/kit/controls/IconButton';
import { IconNote } from '@/kit/controls/IconNote';
import { Row } from '@/kit/controls/Row';
import { Touchable } from '@/kit/controls/Touchable';
import { radius, space } from '@/kit/theme/tokens';
import { useAppTheme } from '@/kit/theme/useAppTheme';
import { formatMinor } from '@/wallet/payInTexts';
import { WalletCardSurface } from '@/wallet/WalletCardSurface';

import { bonusExpiryText } from './bonusExpiryText';
import { MoneyInFlight } from './MoneyInFlight';

type Props = {
  readonly wallet: Wallet;
  /**
   * Picks the gradient and nothing else: the buttons of an inactive card work too, and act on that
   * card's wallet.
   */
  readonly isActive: boolean;
  /** The amounts are masked. */
  readonly hidden: boolean;
  /**
   * The parent must flip `hidden` in answer, since the card keeps no copy of it.
   */
  readonly onToggleHide: () => void;
  readonly onDeposit: () => void;
  readonly onWithdraw: () => void;
};

/**
 * Shared with the loading skeleton in WalletScreen, so that the placeholder is as tall as the
 * smallest card. Changing it moves both.
 */
export const WALLET_CARD_MIN_HEIGHT = 200;

export function WalletCard({ wallet, isActive, hidden, onToggleHide, onDeposit, onWithdraw }: Props) {
  const symbol = getCurrencySymbol(wallet.currency);
  // The mask has a fixed length, so it gives no hint of how large the amount is. The bonus pill
  // and MoneyInFlight share this function and are masked together; with the symbol "₦", 5000
  // becomes "₦50.00". The main balance has its own mask because it keeps the symbol in front of
  // the dots.
  const amountText = (minor: number) => (hidden ? '••••' : formatMinor(minor, symbol));
  // A missing bonus counts as zero, and zero draws no pill.
  const bonus = wallet.bonus_balance ?? 0;

  return (
    <WalletCardSurface gradient={isActive ? 'walletCardActive' : 'walletCardInactive'} style={styles.card}>
      <Row gap={space.md}>
        <AppText size={24} aria-hidden>
          {CURRENCY_FLAGS[wallet.currency]}
        </AppText>
        <View style={styles.fill}>
          <AppText variant="strong" color="walletCardText">
            {wallet.currency} balance
          </AppText>
          <AppText variant="caption" color="walletCardLabelStrong">
            {wallet.wallet_type === 'LOCAL' ? 'Local wallet' : 'Global wallet'}
          </AppText>
        </View>
        <IconButton
          icon={hidden ? 'eye-off-outline' : 'eye-outline'}
          label={hidden ? 'Show balance' : 'Hide balance'}
          color="walletCardText"
          onPress={onToggleHide}
        />
      </Row>
      <View style={styles.amounts}>
        <AppText variant="display" color="walletCardText" tabular numberOfLines={1} adjustsFontSizeToFit>
          {hidden ? `${symbol}••••••` : formatMinor(wallet.balance ?? 0, symbol)}
        </AppText>
        {bonus > 0 ? <BonusPill amount={amountText(bonus)} expiresAt={wallet.bonus_expires_at} /> : null}
      </View>
      <MoneyInFlight wallet={wallet} amountText={amountText} />
      <CardActions currency={wallet.currency} onDeposit={onDeposit} onWithdraw={onWithdraw} />
    </WalletCardSurface>
  );
}

/**
 * Gets an amount that is already formatted or masked, so the accessibility hint built from it
 * reveals no more than the screen does.
 */
function BonusPill({ amount, expiresAt }: { readonly amount: string; readonly expiresAt: Wallet['bonus_expires_at'] }) {
  const { colors } = useAppTheme();
  const router = useRouter();
  // Worked out from the clock's time instead of being stored, because "today" and "tomorrow"
  // depend on the moment of reading. The result is an empty string when the date is unknown or
  // past.
  const expiry = useClock((nowMs) => bonusExpiryText(expiresAt, nowMs));
  // An empty expiry makes the `&&` yield an empty string, which leaves "₦50.00 bonus" without a
  // dangling dot; otherwise it reads "₦50.00 bonus · expires tomorrow". This relies on the expiry
  // being a string, as a null would be printed as the word.
  const text = `${amount} bonus${expiry && ` · ${expiry}`}`;
  return (
    <Touchable
      label="How your bonus works"
      accessibilityHint={text}
      onPress={() => router.push('/user/wallet/bonus-info')}
      style={[styles.bonus, { backgroundColor: colors.walletCardChip }]}
    >
      <Icon name="gift" size={14} color="cta" />
      <AppText variant="caption" weight="medium" color="walletCardText" tabular style={styles.shrink}>
        {text}
      </AppText>
      <Icon name="information-circle-outline" size={14} color="walletCardTextSecondary" />
    </Touchable>
  );
}

/**
 * Leaves out a button whose flag is off instead of disabling it. The group is labelled with the
 * currency because several cards are mounted at once and their buttons share the same names.
 */
function CardActions({
  currency,
  onDeposit,
  onWithdraw,
}: Pick<Props, 'onDeposit' | 'onWithdraw'> & { readonly currency: string }) {
  const { colors } = useAppTheme();
  const { enabled } = useFeatureFlags();
  const isReadOnly = useReadOnlySession();
  // Must stay below the hooks: React needs the same hooks to run on each render, even when the
  // session turns read-only. The notice goes away along with the buttons.
  if (isReadOnly) return null;

  const deposits = enabled(FEATURE_FLAG.DEPOSITS);
  const withdrawals = enabled(FEATURE_FLAG.WITHDRAWALS);
  const notice = pausedNotice(deposits, withdrawals);
  return (
    <View role="group" aria-label={`${currency} wallet`} style={styles.actions}>
      <Row gap={space.md}>
        {withdrawals ? (
          <Button
            label="Withdraw"
            icon="arrow-up-circle-outline"
            variant="secondary"
            size="medium"
            color="walletCardText"
            onPress={onWithdraw}
            style={[styles.fill, { backgroundColor: colors.walletCardChip, borderColor: colors.walletCardChipBorder }]}
          />
        ) : null}
        {deposits ? (
          <Button
            label="Deposit"
            icon="arrow-down-circle-outline"
            variant="cta"
            size="medium"
            onPress={onDeposit}
            style={styles.fill}
          />
        ) : null}
      </Row>
      {notice ? (
        <IconNote icon="information-circle-outline" color="walletCardLabelStrong">
          {notice}
        </IconNote>
      ) : null}
    </View>
  );
}

/**
 * Each test narrows the next: once both-on has returned, deposits being on means that withdrawals
 * are off. The last line is reached only when both are off, and then the notice stands without any
 * button.
 */
function pausedNotice(deposits: boolean, withdrawals: boolean): string | null {
  if (deposits && withdrawals) return null;
  if (deposits) return 'Withdrawals are paused right now. Money you have already requested is unaffected.';
  if (withdrawals) return 'Deposits are paused right now. Your balance is safe and you can still withdraw.';
  return 'Deposits and withdrawals are paused right now. Your balance is safe and nothing you have already requested is affected.';
}

/**
 * The automatic top margin on `actions` takes up the spare height, so the buttons sit at the
 * bottom of a card that is taller than its content.
 */
const styles = StyleSheet.create({
  card: { flexGrow: 1, minHeight: WALLET_CARD_MIN_HEIGHT },
  fill: { flex: 1 },
  shrink: { flexShrink: 1 },
  amounts: { gap: space.sm },
  bonus: {
    flexDirection: 'row',
    alignItems: 'center',
    alignSelf: 'flex-start',
    gap: 6,
    paddingHorizontal: space.md,
    paddingVertical: 6,
    borderRadius: radius.round,
  },
  actions: { marginTop: 'auto', gap: space.sm },
});
