/*
 * Draws the corridor tabs for the wallets that the player holds, and stores a new choice as the
 * active wallet currency.
 */
import { persistActiveWalletCurrency, selectActiveWalletCurrency, selectWallets } from '@/core/money/walletSlice';
import { CORRIDOR_TABS, CorridorTabs } from '@/home/CorridorTabs';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { heldWallets } from '@/tournaments/rowRules';

const HOME_WALLET_TABS = CORRIDOR_TABS.map((tab) => ({ ...tab, accessibilityLabel: `${tab.label} games and wallet` }));

/** Lets a player who holds both wallets choose the active one, which the feed then follows. */
export function HomeWalletTabs() {
  const dispatch = useAppDispatch();
  const active = useAppSelector(selectActiveWalletCurrency);
  const held = heldWallets(useAppSelector(selectWallets));
  // Keeps the order of the tabs, whatever order the wallets come in. A held currency without a tab
  // is left out, so two wallets can still end in no switch at all.
  const tabs = HOME_WALLET_TABS.filter(({ key }) => held.some(({ currency }) => currency === key));
  if (tabs.length < 2) return null;
  return (
    <CorridorTabs
      tabs={tabs}
      value={active}
      onChange={(currency) => void (currency !== active && dispatch(persistActiveWalletCurrency(currency)))}
    />
  );
}
