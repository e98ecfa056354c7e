/*
 * Draws one gift as a card: the other player, the amount, the status and, while the gift is
 * available, what can be done with it. A received gift can be used or declined, a sent one
 * cancelled. Declining and cancelling take the same path: a confirmation, then the caller's
 * `onReturn`, with the text of a failure handed to `onError` rather than shown in the card. Using
 * a gift only navigates.
 */
import { router } from 'expo-router';
import { StyleSheet } from 'react-native';

import { IconAvatar } from '@/account/IconAvatar';
import { isRefusal } from '@/core/api/failures';
import { messageOf } from '@/core/api/messageOf';
import { formatMoneyMinor } from '@/core/money/formatMoney';
import { AppText } from '@/kit/controls/AppText';
import { Button } from '@/kit/controls/Button';
import { Card } from '@/kit/controls/Card';
import { ListRow } from '@/kit/controls/ListRow';
import { Row } from '@/kit/controls/Row';
import { useAction } from '@/kit/data/useAction';
import { Alert } from '@/kit/messages/Alert';
import { space } from '@/kit/theme/tokens';
import { openTournament, TOURNAMENTS_ROUTE } from '@/tournaments/tournamentRoutes';
import type { Gift } from '@/wallet/giftTypes';

import { giftStatusLine, returnQuestion } from './giftTexts';

type Props = {
  readonly gift: Gift;
  /**
   * Serves both directions, and gets the whole gift so that the caller can tell a decline from a
   * cancellation.
   */
  readonly onReturn: (gift: Gift) => Promise<void>;
  readonly onError: (text: string) => void;
};

const UNCONFIRMED = "We couldn't confirm that. Check the gift below before trying again.";

export function GiftCard({ gift, onReturn, onError }: Props) {
  // Any other direction is treated as sent. Any status but "AVAILABLE" dims the card and removes
  // its buttons.
  const isReceived = gift.direction === 'received';
  const isAvailable = gift.status === 'AVAILABLE';
  // A refusal is a definite no, so the service's own words are shown if there are any. Any other
  // failure leaves open whether the gift went back, so the text asks the player to look before
  // trying again.
  const giveUp = useAction(() => onReturn(gift), {
    fallback: (failure) =>
      isRefusal(failure) ? (messageOf(failure) ?? 'That did not go through. Try again.') : UNCONFIRMED,
    onFailure: (_failure, text) => onError(text),
  });

  // Only the destructive button starts the return. "Keep it" has no handler, so it changes
  // nothing.
  function askToGiveUp() {
    const { title, message, yes } = returnQuestion(gift);
    Alert.alert(title, message, [
      { text: 'Keep it', style: 'cancel' },
      { text: yes, style: 'destructive', onPress: () => void giveUp.run() },
    ]);
  }

  return (
    <Card padding={space.md} style={!isAvailable && styles.spent}>
      <ListRow
        leading={<IconAvatar uri={gift.counterparty?.avatar} icon="person-outline" size={40} />}
        title={
          <AppText numberOfLines={2}>
            {isReceived ? 'From ' : 'To '}
            <AppText weight="bold">@{gift.counterparty?.username || 'Player'}</AppText>
          </AppText>
        }
        subtitle={giftStatusLine(gift)}
        trailing={
          <AppText variant="heading" tabular color={isAvailable ? 'ctaText' : 'mutedText'}>
            {formatMoneyMinor(gift.amount, gift.currency)}
          </AppText>
        }
        style={styles.summary}
      />
      {isAvailable ? (
        <Row>
          {isReceived ? (
            <Button
              variant="cta"
              size="medium"
              icon="game-controller-outline"
              label={gift.join_code ? 'Join their game' : 'Use it'}
              disabled={giveUp.busy}
              onPress={() => openGamesFor(gift)}
              style={styles.fill}
            />
          ) : null}
          <Button
            variant="secondary"
            size="medium"
            label={isReceived ? 'Decline' : 'Cancel gift'}
            busy={giveUp.busy}
            onPress={askToGiveUp}
            style={!isReceived && styles.fill}
          />
        </Row>
      ) : null}
      {gift.reference ? (
        <AppText size={11} muted selectable>
          {gift.reference}
        </AppText>
      ) : null}
    </Card>
  );
}

function openGamesFor({ join_code, for_tournament_id }: Gift): void {
  // The join code wins when a gift has both a code and a tournament. It is encoded so that it
  // stays one path segment: "AB/1" becomes "AB%2F1". With neither, the player picks a game from
  // the tournaments.
  if (join_code) router.push(`/user/join/${encodeURIComponent(join_code)}`);
  else if (for_tournament_id) openTournament(for_tournament_id);
  else router.navigate(TOURNAMENTS_ROUTE);
}

const styles = StyleSheet.create({
  spent: { opacity: 0.72 },
  summary: { padding: 0, minHeight: 0 },
  fill: { flex: 1 },
});
