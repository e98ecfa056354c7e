/*
 * Shows the gifts a player received and sent as one list under a card that leads to sending a new
 * one. `useGifts` loads the overview and gives gifts back, `rowsOf` flattens the overview into
 * titles, notes and gifts, and `renderRow` draws each of them. When a return fails, the card
 * passes the text up through `setActionError`, and the list then shows it in place of the load's
 * own error. A retry, a refresh or another return clears it first.
 */
import { router } from 'expo-router';
import { useState } from 'react';

import { selectAuthToken } from '@/core/auth/authSlice';
import { fetchWallets } from '@/core/money/walletSlice';
import { AppText } from '@/kit/controls/AppText';
import { BackHeader } from '@/kit/controls/BackHeader';
import { Button } from '@/kit/controls/Button';
import { Card } from '@/kit/controls/Card';
import { IconBadge } from '@/kit/controls/IconBadge';
import { Screen } from '@/kit/controls/Screen';
import { DataList } from '@/kit/data/DataList';
import { useLoad } from '@/kit/data/useLoad';
import { space } from '@/kit/theme/tokens';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { cancelGift, declineGift, fetchGifts } from '@/wallet/giftsApi';
import type { Gift, GiftsOverview } from '@/wallet/giftTypes';
import { WALLET_HREF } from '@/wallet/walletRoutes';

import { GiftCard } from './GiftCard';
import { expiryDaysOf } from './giftTexts';

/**
 * Both sections share one list, so `key` has to be unique across them and not just within one.
 */
type GiftsRow = { readonly key: string } & (
  | { readonly kind: 'title' | 'note'; readonly text: string }
  | { readonly kind: 'gift'; readonly gift: Gift }
);

const FOOTNOTE =
  "A gift pays one entry in a paid game in your country. It can't be withdrawn or passed on, and anything it wins is the player's. If it pays a cheaper game, the change goes back to the sender.";

export function GiftsScreen() {
  const { state, overview, giveUp, setActionError } = useGifts();

  function renderRow(row: GiftsRow) {
    if (row.kind === 'gift') return <GiftCard gift={row.gift} onReturn={giveUp} onError={setActionError} />;
    const isTitle = row.kind === 'title';
    return (
      <AppText
        variant={isTitle ? 'overline' : 'caption'}
        muted
        header={isTitle}
        style={isTitle && { marginTop: space.sm }}
      >
        {row.text}
      </AppText>
    );
  }

  return (
    <Screen narrow header={<BackHeader title="Gifts" fallbackHref={WALLET_HREF} />}>
      <DataList
        state={state}
        rows={overview && rowsOf(overview)}
        keyOf={({ key }) => key}
        renderRow={renderRow}
        header={<Hero overview={overview} />}
      />
    </Screen>
  );
}

function useGifts() {
  const dispatch = useAppDispatch();
  const token = useAppSelector(selectAuthToken) ?? '';
  const load = useLoad(fetchGifts, [], { onFocus: true, fallback: "Couldn't load your gifts." });
  // Kept apart from the load's error because each return ends in a reload, and a reload that
  // succeeds says nothing about whether the return did.
  const [actionError, setActionError] = useState<string | null>(null);
  // Wraps the reloads offered to the list, so an old action error does not stay above newly loaded
  // gifts.
  const afresh = (reload: () => Promise<void>) => () => {
    setActionError(null);
    return reload();
  };

  // A rejection passes on through `finally`, so the card still learns of the failure and can
  // report it.
  async function giveUp({ id, direction }: Gift): Promise<void> {
    setActionError(null);
    // Cancelling brings the money back to this player, so the wallets are reloaded as well,
    // without waiting for them. A declined gift goes back to its sender, which leaves this
    // player's balance as it was.
    const returning =
      direction === 'received'
        ? declineGift(id, token)
        : cancelGift(id, token).finally(() => void dispatch(fetchWallets()));
    // Also after a failure: only the answer may have been lost, or the gift was used meanwhile.
    await returning.finally(load.reload);
  }

  // The overrides must follow the spread, or the load's own error and handlers would win. With a
  // failed decline and a good reload, `load.error` is empty and the action's text is what shows.
  const state = { ...load, error: actionError ?? load.error, retry: afresh(load.retry), refresh: afresh(load.refresh) };
  return { state, overview: load.data, giveUp, setActionError };
}

function Hero({ overview }: { readonly overview: GiftsOverview | undefined }) {
  // Only an explicit false bars sending; an absent flag does not. Until the overview is there the
  // button is disabled anyway, without a reason shown.
  const isBarred = overview?.can_send === false;
  return (
    <Card tint="primary" gap={space.md}>
      <IconBadge icon="gift-outline" color="cta" size={56} round style={{ alignSelf: 'center' }} />
      <AppText variant="title" size={20} header center>
        Gift a friend one entry
      </AppText>
      <AppText size={13} center>
        Pay a friend&apos;s way into a paid game from your cash balance, new players too. If they don&apos;t use it in{' '}
        {expiryDaysOf(overview)} days, or they decline it, it comes back to you.
      </AppText>
      <Button
        icon="paper-plane-outline"
        label="Send a gift"
        disabled={!overview || isBarred}
        onPress={() => router.push('/user/wallet/send-gift')}
      />
      {isBarred && overview.cannot_send_reason ? (
        <AppText variant="caption" color="ctaText" center>
          {overview.cannot_send_reason}
        </AppText>
      ) : null}
    </Card>
  );
}

function rowsOf({ received, sent }: GiftsOverview): GiftsRow[] {
  // Counts received gifts only. With three received and two of them available, the title ends in
  // "· 2 to use"; with none available the ending is dropped.
  const toUse = received.filter(({ status }) => status === 'AVAILABLE').length;
  // The section's name goes into each key, so an id that occurs in both sections gives two keys,
  // such as "received 7" and "sent 7". An empty section gets its note instead of gifts.
  const section = (name: string, title: string, gifts: readonly Gift[], none: string): GiftsRow[] => [
    { key: name, kind: 'title', text: title },
    ...gifts.map((gift) => ({ key: `${name} ${gift.id}`, kind: 'gift', gift }) as const),
    ...(gifts.length === 0 ? [{ key: `no ${name}`, kind: 'note', text: none } as const] : []),
  ];
  // A player without gifts still gets five rows: two titles, a note under each, and the footnote.
  return [
    ...section(
      'received',
      `Gifts you received${toUse > 0 ? ` · ${toUse} to use` : ''}`,
      received,
      'When a friend gifts you an entry, it shows here.',
    ),
    ...section('sent', 'Gifts you sent', sent, "Gifts you send show here until they're played or come back."),
    { key: 'footnote', kind: 'note', text: FOOTNOTE },
  ];
}
