import { useLocalSearchParams } from 'expo-router';
import { useEffect, useState } from 'react';

import type { ApiFailure } from '@/core/api/apiTypes';
import { isFinalRefusal, isRefusal } from '@/core/api/failures';
import { messageOf } from '@/core/api/messageOf';
import { createSendOnce, earlierRecord } from '@/core/api/sendOnce';
import { selectAuthToken } from '@/core/auth/authSlice';
import { paramText } from '@/core/links/paramText';
import { formatMoneyMinor } from '@/core/money/formatMoney';
import { fetchWallets, selectWalletByCurrency } from '@/core/money/walletSlice';
import { useAction } from '@/kit/data/useAction';
import { useLoad } from '@/kit/data/useLoad';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { fetchTournamentById } from '@/tournaments/tournamentsApi';
import { fetchGifts, newGiftIdempotencyKey, sendGift } from '@/wallet/giftsApi';
import type { Gift, SentGift } from '@/wallet/giftTypes';

import { useRecipientSearch } from './useRecipientSearch';

/** What the player sees once the service has accepted the gift. */
export type GiftResult = {
  readonly gift: SentGift['gift'];
  /** A repeat can find that the earlier try went through, and then nothing more was sent. See `earlierRecord`. */
  readonly earlier: Gift | 'unclear' | null;
  readonly markSeen: () => void;
};

const UNCONFIRMED = "We couldn't confirm your gift. Check your transaction history before trying again.";

const sends = createSendOnce('gift', newGiftIdempotencyKey, { keepAfterRefusal: true });

/** One gift: its amount, its recipient, the step-up and the request, which keeps its key through every retry. */
export function useSendGift() {
  const dispatch = useAppDispatch();
  const token = useAppSelector(selectAuthToken) ?? '';
  const params = useLocalSearchParams();
  const tournamentId = paramText(params.for_tournament_id);
  const load = useLoad((token) => fetchGiftTerms(tournamentId, token), [tournamentId], {
    fallback: "Couldn't load gifts.",
  });
  const { currency = '', amounts = [] } = load.data?.config ?? {};
  // A link may name an entry in a currency that this player gives no gifts in.
  const entry = load.data?.entry?.currency === currency ? load.data.entry : null;
  const entryPrice = entry?.entry_price ?? 0;
  const game = entry?.available_games?.find(({ slug }) => slug && slug === params.game)?.name ?? entry?.name;
  const [picked, setPicked] = useState(0);
  const amount = amounts.includes(picked) ? picked : (amounts.find((one) => one >= entryPrice) ?? amounts[0] ?? 0);
  const balance = useAppSelector(selectWalletByCurrency(currency))?.balance;
  const isShort = balance !== undefined && balance < amount;

  const search = useRecipientSearch();
  const username = search.recipient?.username ?? '';
  const signature = `${amount}:${username.toLowerCase()}`;
  useEffect(() => {
    // A key that was refused on an earlier visit, perhaps for another game, is not sent again.
    void sends.startOver();
  }, []);
  const [repeatsUnconfirmed, setRepeatsUnconfirmed] = useState(false);
  const [isSteppingUp, setIsSteppingUp] = useState(false);
  const [result, setResult] = useState<GiftResult | null>(null);

  const send = useAction(
    async (stepup_token: string) => {
      const target = entry && {
        for_tournament_id: entry._id,
        for_group_id: paramText(params.for_group_id) || undefined,
      };
      const { answer, before, markSeen } = await sends
        .send(
          signature,
          (key) => sendGift({ username, amount, currency, idempotency_key: key, stepup_token, ...target }, token),
          async () => (await fetchGifts(token)).data.sent,
        )
        .finally(() => void dispatch(fetchWallets()));
      const { gift } = answer.data;
      setResult({ gift, earlier: earlierRecord(before, ({ reference }) => reference, gift.reference), markSeen });
    },
    { fallback: failureText },
  );

  const canSend = username !== '' && amount > 0 && !isShort;
  const { run: confirm } = useAction(() => {
    if (!canSend) return;
    setRepeatsUnconfirmed(sends.isInDoubt(signature));
    setIsSteppingUp(true);
  });

  /** A refusal says nothing of an earlier try whose answer was lost, so the player is told both. */
  function failureText(failure: ApiFailure): string {
    const reason = messageOf(failure) ?? 'The gift was not sent. Please try again.';
    if (!sends.isInDoubt(signature)) return reason;
    return isRefusal(failure) ? `${UNCONFIRMED}\n${reason}` : UNCONFIRMED;
  }

  return {
    load,
    label: game && `${game} · ${formatMoneyMinor(entryPrice, currency)} entry`,
    entryPrice,
    currency,
    amounts,
    amount,
    /** The cash balance when it is too low for this gift. */
    shortBalance: isShort ? balance : null,
    username,
    result,
    startOver: () => setResult(null),
    send,
    canSend,
    search: {
      ...search,
      edit: (text: string) => {
        search.edit(text);
        send.clearError();
      },
    },
    pick: (minor: number) => {
      setPicked(minor);
      send.clearError();
    },
    /** The gift being confirmed equals an earlier try whose outcome is unknown, and will carry that try's key. */
    repeatsUnconfirmed,
    confirm,
    stepUp: {
      visible: isSteppingUp,
      onCancel: () => setIsSteppingUp(false),
      onVerified: (stepUpToken: string) => {
        setIsSteppingUp(false);
        void send.run(stepUpToken);
      },
    },
  };
}

/** What this player may give, and the entry that the gift is for. */
async function fetchGiftTerms(tournamentId: string, token: string) {
  const [gifts, tournament] = await Promise.all([
    fetchGifts(token),
    tournamentId ? fetchTournamentById(tournamentId, token).catch(nullIfRefused) : null,
  ]);
  return { data: { ...gifts.data, entry: tournament?.data } };
}

/** A gift can be sent without an entry that is gone. */
function nullIfRefused(failure: unknown): null {
  if (isFinalRefusal(failure)) return null;
  throw failure;
}
