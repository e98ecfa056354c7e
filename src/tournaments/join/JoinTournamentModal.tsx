import { type Href, router } from 'expo-router';
import { useRef } from 'react';
import { type ScrollView, StyleSheet, View } from 'react-native';

import { formatMoneyMinor } from '@/core/money/formatMoney';
import { selectCanGiftIn } from '@/core/money/walletSlice';
import { AppText } from '@/kit/controls/AppText';
import { Button, type ButtonProps } from '@/kit/controls/Button';
import { IconButton } from '@/kit/controls/IconButton';
import { IconNote } from '@/kit/controls/IconNote';
import { Pill } from '@/kit/controls/Pill';
import { Row } from '@/kit/controls/Row';
import { useAction } from '@/kit/data/useAction';
import { useDoubleTapShield } from '@/kit/messages/DoubleTapShield';
import { SheetScaffold } from '@/kit/messages/SheetScaffold';
import { space } from '@/kit/theme/tokens';
import { useAppSelector } from '@/store/hooks';
import { AmountRow } from '@/tournaments/prizes/AmountRow';
import { PrizeSplitCard } from '@/tournaments/prizes/PrizeSplitCard';
import { warmupPrizeOf } from '@/tournaments/prizeTexts';
import { giftEntryHref } from '@/wallet/walletRoutes';

import { balanceAfterEntry } from './balanceAfterEntry';
import { canPayWithGift, hostedFeePercent } from './entryPricing';
import { EntrySummary } from './EntrySummary';
import { FundsCard } from './FundsCard';
import { GroupSizeCard } from './GroupSizeCard';
import { InView } from './InView';
import { LinkRow } from './LinkRow';
import { ModeBlock } from './ModeBlock';
import { priceText } from './priceText';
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
  // A finger that expects a gift to pay must not land on a button that has just begun to take cash.
  useDoubleTapShield(gift.isPending);
  const canGift = useAppSelector(selectCanGiftIn(tournament.currency));
  const slide = useSheetSlide(flow.isOpen, joining, flow.close);
  const body = useRef<ScrollView>(null);
  // The entry in doubt may be what emptied the wallet: confirming again then leads to its group.
  const balanceAfter = balanceAfterEntry(funds, gift.inUse);
  const isShort = !flow.isInDoubt && funds.status === 'ready' && balanceAfter === null;
  const needsFunds = isShort || funds.status === 'paused';
  const chip = tournament.currency === 'USD' ? 'Global' : priced.currency.toUpperCase();

  const giftId = (gift.inUse && gift.offered?.id) || null;
  const confirm = useAction(() => flow.confirm({ hosting: choice.hosting, giftId }));

  function leaveFor(href: Href) {
    flow.close();
    router.push(href);
  }

  function giftAFriend() {
    const [game] = offer.isAnyToday ? [] : offer.slugs;
    leaveFor(giftEntryHref({ for_tournament_id: tournament._id, game }));
  }

  function mainButton(): ButtonProps {
    const onPress = confirm.run;
    if (joining) return { label: 'Joining…', busy: true, onPress };
    if (gift.isPending) return { label: 'One moment…', busy: true, onPress };
    if (giftId) return { label: 'Join with your gift', icon: 'game-controller', onPress };
    if (isShort) {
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
      maxWidth={560}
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
                <Pill label={chip} textColor="onBackground" />
              </View>
            </Row>
            <Row>
              <AppText variant="label" muted numberOfLines={1} style={styles.name}>
                {tournament.name}
              </AppText>
              {/* The body has scrolled past the entry fee, and nobody may confirm without the price in view. */}
              {needsFunds || choice.hosting ? (
                <AppText variant="label" tabular>{`Entry ${priceText(funds)}`}</AppText>
              ) : null}
            </Row>
          </View>
          <IconButton icon="close" label="Close" size={36} filled disabled={joining} onPress={slide.slideOut} />
        </Row>
      }
      footer={
        <View style={styles.footer}>
          {/* The funds lie below the fold, and nobody may pay without having seen what is left. */}
          {balanceAfter !== null && priced.entry_price > 0 ? (
            <AmountRow label="Balance after entry" value={formatMoneyMinor(balanceAfter, priced.currency)} strong />
          ) : null}
          <Row gap={space.md}>
            <Button label="Cancel" variant="secondary" disabled={joining} onPress={slide.slideOut} />
            <Button {...mainButton()} style={styles.fill} />
          </Row>
        </View>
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
      {/* It says why the button reads "Add funds", and may offer another wallet that can pay. */}
      <InView body={body} when={needsFunds && !flow.error}>
        <FundsCard funds={funds} gift={gift} isInDoubt={flow.isInDoubt} disabled={joining} />
      </InView>
      {canGift && canPayWithGift(priced) ? (
        <LinkRow icon="gift-outline" label="Gift a friend this entry" disabled={joining} onPress={giftAFriend} />
      ) : null}
      {flow.error ? (
        <InView key={flow.error} body={body} when role="alert" aria-live="assertive">
          <IconNote icon="alert-circle" tint="danger">
            {flow.error}
          </IconNote>
        </InView>
      ) : null}
      {offer.hasModeChoice ? (
        // A host chooses public or private here, and must not confirm a public group unseen.
        <InView body={body} when={choice.hosting !== null && !needsFunds && !flow.error} style={styles.body}>
          <ModeBlock offer={offer} choice={choice} disabled={joining} />
        </InView>
      ) : null}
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
          onAdd={choice.addSeats}
        />
      ) : null}
    </SheetScaffold>
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  name: { flexShrink: 1 },
  header: { paddingBottom: space.md },
  body: { gap: space.md },
  footer: { gap: space.md, paddingTop: space.md },
});
