/*
 * Lays the wallet cards side by side in a snapping scroller, followed by a card for adding a
 * wallet when a currency is missing. The active wallet lives in the store, and useActiveCard ties
 * it to the scroll position in both directions: a swipe that comes to rest saves the new currency,
 * and a change in the store moves the scroller. A chip press glides to its card, and a ref keeps
 * the store's change from interrupting that glide.
 */
import { useRouter } from 'expo-router';
import { useEffect, useRef, useState } from 'react';
import { type NativeScrollEvent, type NativeSyntheticEvent, ScrollView, StyleSheet, View } from 'react-native';

import { persistActiveWalletCurrency, type Wallet } from '@/core/money/walletSlice';
import { space } from '@/kit/theme/tokens';
import { useAppLayout } from '@/kit/theme/useAppLayout';
import { useAppDispatch } from '@/store/hooks';
import { WalletChipRow } from '@/wallet/WalletChipRow';
import { depositHref, withdrawHref } from '@/wallet/walletRoutes';

import { AddWalletCard } from './AddWalletCard';
import { WalletCard } from './WalletCard';

type Props = {
  readonly wallets: readonly Wallet[];
  readonly activeCurrency: string | null;
  /** The currencies that the player could still add. */
  readonly missing: readonly string[];
  readonly onAddWallet: () => void;
};

/**
 * Used both for the gap in the style and for the snap step; if the two differed, each further card
 * would rest a little more out of place.
 */
const CARD_GAP = 12;

/** One card a wallet, with the chips under them. The card that comes to rest in view is the active wallet. */
export function WalletCarousel({ wallets, activeCurrency, missing, onAddWallet }: Props) {
  const router = useRouter();
  // One flag for all the cards, so a single eye masks every wallet.
  const [hidden, setHidden] = useState(false);
  const cardWidth = useAppLayout().contentMaxWidth - 2 * space.gutter;
  // The distance between the left edges of two neighbours. With cards 358 wide it is 370, so the
  // third card starts at 740.
  const step = cardWidth + CARD_GAP;
  const { scroller, onRest, showWallet } = useActiveCard(wallets, activeCurrency, step);

  return (
    <>
      <ScrollView
        ref={scroller}
        testID="wallet-carousel"
        horizontal
        showsHorizontalScrollIndicator={false}
        snapToInterval={step}
        snapToAlignment="start"
        decelerationRate="fast"
        scrollEventThrottle={16}
        onScrollEndDrag={onRest}
        onMomentumScrollEnd={onRest}
        style={styles.scroller}
        contentContainerStyle={styles.cards}
      >
        {wallets.map((wallet) => (
          <View key={wallet.currency} style={{ width: cardWidth }}>
            <WalletCard
              wallet={wallet}
              isActive={wallet.currency === activeCurrency}
              hidden={hidden}
              onToggleHide={() => setHidden(!hidden)}
              onDeposit={() => router.push(depositHref(wallet.currency))}
              onWithdraw={() => router.push(withdrawHref(wallet.currency))}
            />
          </View>
        ))}
        {missing.length > 0 ? (
          <View style={{ width: cardWidth }}>
            <AddWalletCard missing={missing} onPress={onAddWallet} />
          </View>
        ) : null}
      </ScrollView>
      <WalletChipRow onAddWallet={onAddWallet} onSwitched={showWallet} />
    </>
  );
}

/** Keeps the card in view and the store's active wallet the same, whichever of them moves. */
function useActiveCard(wallets: readonly Wallet[], activeCurrency: string | null, step: number) {
  const dispatch = useAppDispatch();
  const scroller = useRef<ScrollView>(null);
  /** The position that the carousel is already gliding to; a jump there would cut the glide short. */
  const gliding = useRef<number | null>(null);
  // Gives -1 when no wallet has the currency, or when it is null.
  const positionOf = (code: string | null) => wallets.findIndex(({ currency }) => currency === code);
  const activePosition = positionOf(activeCurrency);

  // Jumps without animation when the active wallet was changed elsewhere or the width changed. The
  // mark is cleared on each run, so it excuses one change only. A position of -1 has no card to
  // show and leaves the scroller alone.
  useEffect(() => {
    const isOnItsWay = gliding.current === activePosition;
    gliding.current = null;
    if (activePosition >= 0 && !isOnItsWay) scroller.current?.scrollTo({ x: activePosition * step, animated: false });
  }, [activePosition, step]);

  function onRest({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) {
    // Rounds to the nearest card and clamps to the wallets. With two wallets and a step of 370,
    // resting on the add card at 740 gives 2, which becomes 1, so the last wallet counts as
    // active.
    const position = Math.min(wallets.length - 1, Math.max(0, Math.round(nativeEvent.contentOffset.x / step)));
    const wallet = wallets[position];
    // With no wallets the position is -1 and there is nothing to save. The second test also stops
    // a repeat save when the end of the drag and the end of the momentum both report the same
    // card.
    if (!wallet || position === activePosition) return;
    // Set before the dispatch, so that the effect finds the mark once the store changes.
    gliding.current = position;
    void dispatch(persistActiveWalletCurrency(wallet.currency));
  }

  function showWallet(currency: string) {
    const position = positionOf(currency);
    // Marked only for a real change. A mark for the card that is already active would linger, as
    // no change follows to clear it, and the effect would then skip its jump after a change of
    // width.
    if (position !== activePosition) gliding.current = position;
    scroller.current?.scrollTo({ x: position * step, animated: true });
  }

  return { scroller, onRest, showWallet };
}

const styles = StyleSheet.create({
  scroller: { flexGrow: 0, marginHorizontal: -space.gutter },
  cards: { paddingHorizontal: space.gutter, gap: CARD_GAP },
});
