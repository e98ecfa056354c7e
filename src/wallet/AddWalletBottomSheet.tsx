/*
 * Lets a player open a wallet in another currency from a bottom sheet. `useAddWallet` holds the
 * picked currency and runs the request, while the sheet and its rows only draw the state it
 * returns. Adding goes in a fixed order: create the wallet, reload the wallet list in the store,
 * then report and close. Held currencies come from that same list, so a reload also updates the
 * rows.
 */
import { useState } from 'react';
import { ActivityIndicator, StyleSheet, Text, View } from 'react-native';

import { ADDABLE_CURRENCIES } from '@/core/analytics/buildInfo';
import { isRefusal } from '@/core/api/failures';
import { selectAuthToken } from '@/core/auth/authSlice';
import { CURRENCY_FLAGS, CURRENCY_NAMES, CURRENCY_SYMBOLS, type WalletCurrency } from '@/core/money/currencies';
import { addWallet } from '@/core/money/walletApi';
import { fetchWallets, selectWalletByCurrency, selectWallets } from '@/core/money/walletSlice';
import { AppText } from '@/kit/controls/AppText';
import { Button } from '@/kit/controls/Button';
import { Icon } from '@/kit/controls/Icon';
import { RadioMark } from '@/kit/controls/RadioMark';
import { Touchable } from '@/kit/controls/Touchable';
import { useAction } from '@/kit/data/useAction';
import { FormError } from '@/kit/messages/FormError';
import { SheetScaffold } from '@/kit/messages/SheetScaffold';
import { appFonts } from '@/kit/theme/appFonts';
import { useAppTheme } from '@/kit/theme/useAppTheme';
import { useAppSelector, useAppStore } from '@/store/hooks';

type Props = {
  readonly visible: boolean;
  readonly onClose: () => void;
  /** Picked when the sheet is first made, unless the player holds it. */
  readonly prefillCurrency?: string;
  /** Runs once the wallet list holds the new one. */
  readonly onAdded?: (currency: string) => void;
};

export function AddWalletBottomSheet({ visible, onClose, prefillCurrency, onAdded }: Props) {
  // `adding` is the currency being added, or null when idle. Besides the spinner it locks the
  // rows, so the pick can't change under a running request.
  const { held, picked, pick, adding, error, add } = useAddWallet({ prefillCurrency, onAdded, onClose });

  return (
    <SheetScaffold
      visible={visible}
      onRequestClose={onClose}
      title="Add a wallet"
      maxWidth={560}
      contentContainerStyle={styles.content}
      header={
        <AppText size={13} muted style={styles.lead}>
          Hold multiple currencies — useful for travel, diaspora, or playing in tournaments priced in another currency.
        </AppText>
      }
    >
      <View accessibilityRole="radiogroup" style={styles.list}>
        {ADDABLE_CURRENCIES.map((currency) => (
          <CurrencyRow
            key={currency}
            currency={currency}
            state={
              held.has(currency) ? 'held' : adding === currency ? 'adding' : picked === currency ? 'picked' : 'free'
            }
            disabled={adding !== null || held.has(currency)}
            onPress={() => pick(currency)}
          />
        ))}
      </View>
      <FormError text={error} center />
      <Button
        label={picked ? `Add ${picked} wallet` : 'Pick a currency'}
        variant="cta"
        busy={adding !== null}
        disabled={picked === null}
        onPress={add}
      />
      <Button label="Maybe later" variant="text" size="medium" color="onBackground" onPress={onClose} />
      <AppText size={11.5} center muted>
        Adding a wallet is free. Each wallet has its own balance and bank-deposit options. To close a wallet, contact
        support.
      </AppText>
    </SheetScaffold>
  );
}

/**
 * Keeps the pick in local state and takes everything about existing wallets from the store, so
 * there is no second copy of the list to keep in step.
 */
function useAddWallet({ prefillCurrency, onAdded, onClose }: Pick<Props, 'prefillCurrency' | 'onAdded' | 'onClose'>) {
  // The store itself is needed, not just a selector, because `recheck` must read the state as it
  // is after a reload, not as it was at the last render.
  const store = useAppStore();
  const token = useAppSelector(selectAuthToken);
  // Rebuilt on each render from the store. It is typed as a set of plain strings so that
  // `prefillCurrency`, which is any string, can be looked up in it.
  const held = new Set<string>(useAppSelector(selectWallets).map(({ currency }) => currency));
  // The initialiser runs only on the first render, so a later change of `prefillCurrency` or of
  // the wallets doesn't move the player's pick.
  const [picked, setPicked] = useState<string | null>(() =>
    prefillCurrency && !held.has(prefillCurrency) ? prefillCurrency : null,
  );
  // Shared by the normal path and by `recheck`, so both report the currency first and close the
  // sheet after.
  function finish(currency: string): void {
    onAdded?.(currency);
    onClose();
  }

  const { run, pending, error } = useAction(
    async (currency: string) => {
      // Thrown inside the action, so it takes the same failure route as a failed request.
      if (!token) throw new Error('You need to be signed in.');
      // A pick isn't cleared when a reload shows that currency as held. In that case no request
      // goes out, and the sheet stays open.
      if (held.has(currency)) return;
      await addWallet(token, currency);
      // Must come before `finish`: `onAdded` promises its caller a list that already holds the new
      // wallet.
      await store.dispatch(fetchWallets());
      finish(currency);
    },
    {
      fallback: "Couldn't add that wallet.",
      // Settles by the wallet list whether the wallet exists after all. If it does, the result is
      // a function that finishes just as a normal add would; if not, the result is falsy and
      // nothing is reported or closed.
      recheck: async (currency) => {
        await store.dispatch(fetchWallets());
        // Reads the store after the awaited reload. `held` would be the wrong source here, since
        // this closure still has the set from an earlier render.
        return selectWalletByCurrency(currency)(store.getState()) && (() => finish(currency));
      },
      // "You already have this wallet" tells of one that the list lacks.
      onFailure: (failure) => void (isRefusal(failure) && store.dispatch(fetchWallets())),
    },
  );

  // Takes no arguments, so the button can call it directly, and does nothing while no currency is
  // picked.
  const { run: add } = useAction(() => picked && run(picked));
  // `pending` holds the arguments of the running call, so its first item is the currency being
  // added.
  return { held, picked, pick: setPicked, adding: pending?.[0] ?? null, error, add };
}

/**
 * One state per row, chosen in this order of precedence. While GHS is being added it is also still
 * the pick, and "adding" wins, so the row shows a spinner rather than a selected radio.
 */
type RowState = 'held' | 'adding' | 'picked' | 'free';

function CurrencyRow({
  currency,
  state,
  disabled,
  onPress,
}: {
  readonly currency: WalletCurrency;
  readonly state: RowState;
  /**
   * Passed apart from `state`, because during an add the "free" rows are disabled too without
   * looking any different.
   */
  readonly disabled: boolean;
  readonly onPress: () => void;
}) {
  // The picked and adding states share the accent border and count as checked, so the choice stays
  // visible and announced while the request runs. Only a held row is dimmed.
  const { colors } = useAppTheme();
  return (
    <Touchable
      role="radio"
      aria-checked={state === 'picked' || state === 'adding'}
      disabled={disabled}
      onPress={onPress}
      style={[
        styles.row,
        {
          backgroundColor: colors.cardSurface,
          borderColor: state === 'picked' || state === 'adding' ? colors.accent : colors.cardBorder,
        },
        state === 'held' && styles.dim,
      ]}
    >
      <Text style={styles.flag}>{CURRENCY_FLAGS[currency]}</Text>
      <View style={styles.names}>
        <AppText variant="strong">
          {currency} <Text style={styles.symbol}>{CURRENCY_SYMBOLS[currency]}</Text>
        </AppText>
        <AppText size={12.5} muted>
          {CURRENCY_NAMES[currency]}
        </AppText>
      </View>
      <RowMark state={state} />
    </Touchable>
  );
}

/**
 * The mark at the row's end carries the difference that the border doesn't: a spinner for "adding"
 * against a filled radio for "picked". A held row gets a badge instead of a radio, as it can't be
 * chosen.
 */
function RowMark({ state }: { readonly state: RowState }) {
  const { colors } = useAppTheme();
  switch (state) {
    case 'held':
      return (
        <View style={[styles.added, { backgroundColor: colors.successSurface }]}>
          <Icon name="checkmark" size={14} color={colors.success} />
          <AppText weight="semiBold" size={12} color="success">
            Added
          </AppText>
        </View>
      );
    case 'adding':
      return <ActivityIndicator color={colors.accent} />;
    case 'picked':
      return <RadioMark selected />;
    case 'free':
      return <RadioMark />;
  }
}

/**
 * Rows have a minimum height rather than a fixed one, so larger text can stretch them. `names`
 * takes the free width and pushes the mark to the far edge.
 */
const styles = StyleSheet.create({
  lead: { marginHorizontal: 4, marginBottom: 14 },
  content: { gap: 12 },
  list: { gap: 10 },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    minHeight: 64,
    paddingHorizontal: 14,
    borderRadius: 14,
    borderWidth: 1,
  },
  dim: { opacity: 0.55 },
  flag: { fontSize: 26 },
  names: { flex: 1 },
  symbol: { fontFamily: appFonts.lexend.regular, opacity: 0.7 },
  added: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
    paddingHorizontal: 10,
    paddingVertical: 5,
    borderRadius: 12,
  },
});
