import { type Href, router } from 'expo-router';
import { useRef } from 'react';
import { type ScrollView, StyleSheet, View } from 'react-native';

import { formatMoneyMinor } from '@/core/money/formatMoney';
import { AppText } from '@/kit/controls/AppText';
import { Button, type ButtonProps } from '@/kit/controls/Button';
import { IconButton } from '@/kit/controls/IconButton';
import { Pill } from '@/kit/controls/Pill';
import { Row } from '@/kit/controls/Row';
import { SheetScaffold } from '@/kit/messages/SheetScaffold';
import { space } from '@/kit/theme/tokens';
import { entryPaymentSplit } from '@/tournaments/entryRules';
import { PrizeSplitCard } from '@/tournaments/prizes/PrizeSplitCard';
import { warmupPrizeOf } from '@/tournaments/prizeTexts';

import { canPayWithGift, hostedFeePercent } from './entryPricing';
import { EntrySummary } from './EntrySummary';
import { FundsCard } from './FundsCard';
import { GroupSizeCard } from './GroupSizeCard';
import { JoinError } from './JoinError';
import { LinkRow } from './LinkRow';
import { ModeBlock } from './ModeBlock';
import { useGiftChoice } from './useGiftChoice';
import { useHostingChoice } from './useHostingChoice';
import type { Entry, JoinFlow } from './useJoinFlow';
import { useSheetSlide } from './useSheetSlide';

/** The sheet in which a player sees what an entry costs and how it is paid, and confirms it. */
export function JoinTournamentModal({ entry, flow }: { readonly entry: Entry; readonly flow: JoinFlow }) {
  const { tournament, offer, funds } = entry;
  const { priced } = funds;
  const { joining } = flow;
  const choice = useHostingChoice(tournament, offer);
  const gift = useGiftChoice(funds, flow.isOpen);
  const slide = useSheetSlide(flow.isOpen, joining, flow.close);
  const body = useRef<ScrollView>(null);
  const chip = tournament.currency === 'USD' ? 'Global' : priced.currency.toUpperCase();

  function leaveFor(href: Href) {
    flow.close();
    router.push(href);
  }

  function giftAFriend() {
    const label = `${offer.game?.name ?? tournament.name} · ${formatMoneyMinor(priced.entry_price, priced.currency)} entry`;
    const params = { amount: String(priced.entry_price), for_tournament_id: tournament._id, label };
    leaveFor({ pathname: '/user/wallet/send-gift', params });
  }

  function mainButton(): ButtonProps {
    const giftId = (gift.inUse && gift.offered?.id) || null;
    const onPress = () => flow.confirm({ hosting: choice.hosting, giftId });
    if (joining) return { label: 'Joining…', busy: true, onPress };
    if (giftId) return { label: 'Join with your gift', icon: 'game-controller', onPress };
    if (funds.status === 'ready' && entryPaymentSplit(priced, funds.wallet).shortfall > 0) {
      const deposit = () => leaveFor({ pathname: '/user/wallet/deposit', params: { currency: priced.currency } });
      return { label: 'Add funds', icon: 'add-circle', variant: 'cta', onPress: deposit };
    }
    const label = offer.proNotice ? 'Join anyway' : 'Confirm join';
    return { label, icon: 'game-controller', disabled: funds.status !== 'ready', onPress };
  }

  return (
    <SheetScaffold
      visible={flow.isOpen}
      label="Confirm entry"
      closeLabel="Close without joining"
      onRequestClose={slide.slideOut}
      sheetStyle={slide.style}
      scrollRef={body}
      contentContainerStyle={styles.body}
      header={
        <Row style={styles.header}>
          <View style={styles.fill}>
            <Row>
              <AppText variant="heading" header>
                Confirm entry
              </AppText>
              <View accessible role="img" aria-label={`Currency: ${chip}`}>
                <Pill label={chip} />
              </View>
            </Row>
            <AppText variant="label" muted numberOfLines={1}>
              {tournament.name}
            </AppText>
          </View>
          <IconButton icon="close" label="Close" size={36} filled disabled={joining} onPress={slide.slideOut} />
        </Row>
      }
      footer={
        <Row gap={space.md} style={styles.actions}>
          <Button label="Cancel" variant="secondary" disabled={joining} onPress={slide.slideOut} />
          <Button {...mainButton()} style={styles.fill} />
        </Row>
      }
    >
      <EntrySummary offer={offer} funds={funds} />
      <PrizeSplitCard
        rules={tournament.prize_rules}
        examples={tournament.prize_examples}
        entry={tournament.entry_price}
        currency={tournament.currency}
        payerCurrency={priced.currency}
        warmup={warmupPrizeOf(tournament)}
        onBeforeGuide={flow.close}
      />
      <FundsCard funds={funds} gift={gift} disabled={joining} />
      {canPayWithGift(priced) ? (
        <LinkRow icon="gift-outline" label="Gift a friend this entry" disabled={joining} onPress={giftAFriend} />
      ) : null}
      {flow.error ? <JoinError key={flow.error} text={flow.error} body={body} /> : null}
      {offer.hasModeChoice ? <ModeBlock offer={offer} choice={choice} disabled={joining} /> : null}
      {offer.hasModeChoice && !choice.hosting ? (
        <LinkRow
          icon="search"
          label="Or browse open public groups"
          disabled={joining}
          onPress={() =>
            leaveFor({
              pathname: '/user/tournaments/open-groups/[tournamentId]',
              params: { tournamentId: tournament._id },
            })
          }
        />
      ) : null}
      {choice.hosting ? (
        <GroupSizeCard
          priced={priced}
          feePercent={hostedFeePercent(tournament, offer.gameNight)}
          seats={choice.hosting.seats}
          maxSeats={choice.maxSeats}
          disabled={joining}
          onChange={choice.setSeats}
        />
      ) : null}
    </SheetScaffold>
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  header: { paddingBottom: space.md },
  body: { gap: space.md },
  actions: { paddingTop: space.md },
});
