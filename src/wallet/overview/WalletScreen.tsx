/*
 * Puts the wallet home together as one list: the recent transactions are the rows, and everything
 * above them is the list's header. Data comes from useWalletHome, while the suggestion to add a
 * local wallet comes from its own hook. The add-wallet link, the carousel and the nudge all open
 * the same bottom sheet, whose state lives here beside the list. Until the content is ready to
 * draw, a skeleton shaped like the title and the first card takes its place.
 */
import { useRouter } from 'expo-router';
import { type ReactNode, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { useFeatureFlags } from '@/core/settings/featureFlags';
import { useAddWalletNudge } from '@/home/useAddWalletNudge';
import { AppText } from '@/kit/controls/AppText';
import { IconButton } from '@/kit/controls/IconButton';
import { Row } from '@/kit/controls/Row';
import { Screen } from '@/kit/controls/Screen';
import { SectionHeader } from '@/kit/controls/SectionHeader';
import { DataList } from '@/kit/data/DataList';
import { DrawTogether } from '@/kit/data/DrawTogether';
import { Skeleton } from '@/kit/data/Skeleton';
import { useHold, useInPlace } from '@/kit/data/useHold';
import { space } from '@/kit/theme/tokens';
import { AddWalletBottomSheet } from '@/wallet/AddWalletBottomSheet';
import { NoTransactions } from '@/wallet/history/NoTransactions';
import { TransactionRow } from '@/wallet/history/TransactionRow';
import { StaticAccountOffer } from '@/wallet/static-account/StaticAccountOffer';
import { WALLET_CARD_RADIUS } from '@/wallet/WalletCardSurface';
import { depositHref, HISTORY_HREF } from '@/wallet/walletRoutes';

import { GiftsCard } from './GiftsCard';
import { LegalNameNudge } from './LegalNameNudge';
import { NudgeCard } from './NudgeCard';
import { QuickActions } from './QuickActions';
import { useWalletHome } from './useWalletHome';
import { WALLET_CARD_MIN_HEIGHT } from './WalletCard';
import { WalletCardArea } from './WalletCardArea';

/** `header` is the frame's top bar, which an area may not import. */
export function WalletScreen({ header }: { readonly header?: ReactNode }) {
  return (
    <Screen header={header}>
      <DrawTogether skeleton={<WalletSkeleton />}>
        <WalletHomeList />
      </DrawTogether>
    </Screen>
  );
}

function WalletHomeList() {
  const router = useRouter();
  const home = useWalletHome();
  // Only the wallets are waited for here; the rows have a skeleton of their own inside the list.
  useHold(home.walletsStatus === 'loading');
  const { moneyOutLocked } = useFeatureFlags();
  const { suggestedCurrency, detectedCountryName, dismiss, markShown } = useAddWalletNudge();
  const isNudged = useInPlace(suggestedCurrency !== null);
  // The sheet reads its prefill once, so each opening makes a new one.
  const [addSheet, setAddSheet] = useState<{ opening: number; isOpen: boolean; prefill?: string }>({
    opening: 0,
    isOpen: false,
  });
  // Each opening raises the count, which is the sheet's key, so opening it a second time takes the
  // key from 1 to 2 and mounts a sheet that picks up the new prefill. Closing leaves the count
  // alone, so the same sheet stays mounted and is merely told that it is not visible.
  const openAddSheet = (prefill?: string) => setAddSheet({ opening: addSheet.opening + 1, isOpen: true, prefill });
  const openHistory = () => router.push(HISTORY_HREF);

  // Two parts depend on the state of the rest. The static account offer is keyed by currency, so
  // that no local state carries over from one wallet to the next. The heading for recent activity
  // goes when the wallets have failed, because the banner already explains the failure and there
  // is no wallet whose activity could be shown.
  const head = (
    <>
      <Row justify="space-between">
        <AppText variant="title" header>
          Wallet
        </AppText>
        <IconButton icon="receipt-outline" label="View statements" filled onPress={openHistory} />
      </Row>
      <WalletCardArea home={home} onAddWallet={() => openAddSheet()} />
      <StaticAccountOffer key={home.activeCurrency} state={home.staticAccount} />
      {moneyOutLocked ? null : <LegalNameNudge />}
      {isNudged ? (
        <NudgeCard
          icon="airplane-outline"
          title={detectedCountryName ? `Looks like you're in ${detectedCountryName}` : 'Add a local wallet?'}
          actionLabel={`Add ${suggestedCurrency}`}
          onAction={() => {
            // The suggestion is null when there is none, while the sheet's state knows only a
            // string or undefined.
            openAddSheet(suggestedCurrency ?? undefined);
            void markShown();
          }}
          dismissLabel="Not now"
          onDismiss={() => void dismiss()}
        >
          {`Add a ${suggestedCurrency} wallet to deposit and withdraw in local currency. You can do this anytime from the wallet screen.`}
        </NudgeCard>
      ) : null}
      <QuickActions moneyOutLocked={moneyOutLocked} />
      {home.gifts ? <GiftsCard gifts={home.gifts} /> : null}
      {home.walletsStatus === 'failed' ? null : (
        <SectionHeader
          title="Recent activity"
          action={home.recentRows.length > 0 ? { label: 'View all', onPress: openHistory } : null}
        />
      )}
    </>
  );

  // A row without an id is keyed by its index, so that two such rows do not clash on an empty key.
  return (
    <>
      <DataList
        state={home.list}
        rows={home.recentRows}
        keyOf={(row, index) => row.id || String(index)}
        renderRow={(row) => <TransactionRow tx={row} />}
        header={head}
        gap={space.sm}
        skeleton={<Skeleton height={66} gap={space.sm} />}
        empty={
          <NoTransactions
            action={{
              label: 'Add funds',
              variant: 'cta',
              // Without an active wallet the currency passed on is null.
              onPress: () => router.push(depositHref(home.activeCurrency)),
            }}
          />
        }
      />
      <AddWalletBottomSheet
        key={addSheet.opening}
        visible={addSheet.isOpen}
        prefillCurrency={addSheet.prefill}
        onClose={() => setAddSheet((sheet) => ({ ...sheet, isOpen: false }))}
        onAdded={(currency) => void markShown(currency)}
      />
    </>
  );
}

/**
 * Takes its height and corner radius from the real card's constants, so that the content moves
 * little when it replaces the skeleton.
 */
function WalletSkeleton() {
  return (
    <View style={styles.skeleton}>
      <AppText variant="title">Wallet</AppText>
      <Skeleton count={1} height={WALLET_CARD_MIN_HEIGHT} radius={WALLET_CARD_RADIUS} />
      <Skeleton height={88} />
    </View>
  );
}

const styles = StyleSheet.create({
  skeleton: { gap: space.md, paddingHorizontal: space.gutter, paddingTop: space.sm },
});
