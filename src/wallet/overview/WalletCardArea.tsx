/*
 * Chooses what stands in the wallets' place: an error banner, an empty state with Retry, or the
 * carousel. The three exclude each other, because useWalletHome reports "ready" as soon as there
 * is one wallet, even if a later reload fails. The link for adding a wallet is decided separately
 * and can follow either the empty state or the carousel.
 */
import { StyleSheet } from 'react-native';

import { AppText } from '@/kit/controls/AppText';
import { Card } from '@/kit/controls/Card';
import { Icon } from '@/kit/controls/Icon';
import { Row } from '@/kit/controls/Row';
import { Touchable } from '@/kit/controls/Touchable';
import { EmptyState } from '@/kit/data/EmptyState';
import { useInPlace } from '@/kit/data/useHold';
import { ErrorBanner } from '@/kit/messages/ErrorBanner';
import { space } from '@/kit/theme/tokens';

import type { WalletHome } from './useWalletHome';
import { WalletCarousel } from './WalletCarousel';

type Props = { readonly home: WalletHome; readonly onAddWallet: () => void };

/** The wallets, or why there are none. */
export function WalletCardArea({ home, onAddWallet }: Props) {
  const { wallets, walletsStatus, missingCurrencies: missing, reloadWallets } = home;
  // Waits for "ready" because the missing currencies are those that no held wallet has. While the
  // list is still empty from loading, each currency on offer would count as missing, and the link
  // would name wallets that the player may already own.
  const isAddOffered = useInPlace(walletsStatus === 'ready' && missing.length > 0);
  return (
    <>
      {walletsStatus === 'failed' ? (
        <ErrorBanner error={home.walletsError} onRetry={() => void reloadWallets()} dismissible={false} />
      ) : null}
      {walletsStatus === 'ready' && wallets.length === 0 ? (
        <Card padding={0}>
          <EmptyState
            icon="wallet-outline"
            title="No wallets yet"
            text="We couldn't find any wallets on your account. Pull down to refresh, or tap below to retry."
            actions={[{ label: 'Retry', icon: 'refresh', onPress: reloadWallets }]}
          />
        </Card>
      ) : null}
      {wallets.length > 0 ? (
        <WalletCarousel
          wallets={wallets}
          activeCurrency={home.activeCurrency}
          missing={missing}
          onAddWallet={onAddWallet}
        />
      ) : null}
      {isAddOffered ? (
        <Touchable onPress={onAddWallet} style={styles.link}>
          <Row gap={space.xs}>
            <Icon name="add-circle-outline" size={18} color="accent" />
            <AppText variant="label" color="accent">{`Add ${missing.join(' or ')} wallet`}</AppText>
            <Icon name="chevron-forward" size={14} color="accent" />
          </Row>
        </Touchable>
      ) : null}
    </>
  );
}

const styles = StyleSheet.create({ link: { alignSelf: 'flex-start', paddingVertical: space.xs } });
