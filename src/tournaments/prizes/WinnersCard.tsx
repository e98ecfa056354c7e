/*
 * Shows a group's winners in the order given, each with rank, name and money, and adds a share
 * button and an invite row when the viewer is one of them. The viewer's own winner record is
 * looked up once, and that result drives the "you" mark, the currency of the share text and the
 * extra controls. Each amount is worked out by `WinnerAmount` from the winner's row, with the
 * group's currency as the fallback.
 */
import { StyleSheet, View } from 'react-native';

import { ReferInviteRow } from '@/account/ReferInviteRow';
import { formatMoneyMinor } from '@/core/money/formatMoney';
import { AppText } from '@/kit/controls/AppText';
import { Button } from '@/kit/controls/Button';
import { Card } from '@/kit/controls/Card';
import { Row } from '@/kit/controls/Row';
import { shareText } from '@/kit/messages/shareText';
import { space } from '@/kit/theme/tokens';
import type { GroupWinner } from '@/tournaments/groupTypes';
import { winShareText } from '@/tournaments/inviteTexts';
import { MemberName } from '@/tournaments/MemberName';

type Props = {
  readonly winners: readonly GroupWinner[];
  /** The group's currency, for a winner whose row names none. */
  readonly currency: string;
  readonly yourUserId?: string | null;
  readonly gameName?: string | null;
};

export function WinnersCard({ winners, currency, yourUserId, gameName }: Props) {
  // Undefined when the viewer did not win, which hides the share and invite controls. The rows
  // compare against this very object, so at most one place is marked as the viewer's even if a
  // user has several.
  const mine = winners.find(({ user_id }) => user_id === yourUserId);
  // `||` rather than `??`, so an empty currency on the row also falls back to the group's.
  const myCurrency = mine?.currency || currency;

  function shareWin({ rank, amount }: GroupWinner) {
    const message = winShareText({ gameName, rank, amount, currency: myCurrency });
    return shareText({ title: 'My Brevanto win', message });
  }

  return (
    <Card tint="cta" gap={space.md}>
      <AppText variant="heading" header>
        🏆 Winners
      </AppText>
      {winners.map((winner, index) => (
        <Row key={winner._id || index}>
          <AppText variant="strong" weight="bold" color="ctaText" tabular style={styles.rank}>
            {`#${winner.rank}`}
          </AppText>
          <MemberName member={winner} isYou={winner === mine} variant="strong" style={styles.name} />
          <WinnerAmount winner={winner} currency={currency} />
        </Row>
      ))}
      {mine ? (
        <>
          <Button label="Share your win" icon="share-social-outline" size="medium" onPress={() => shareWin(mine)} />
          <ReferInviteRow currency={myCurrency} />
        </>
      ) : null}
    </Card>
  );
}

/** A prize that was converted shows in its own currency, above what was paid. */
function WinnerAmount({ winner, currency }: { readonly winner: GroupWinner; readonly currency: string }) {
  const { amount, prize_amount, prize_currency } = winner;
  const paidCurrency = winner.currency || currency;
  const paid = formatMoneyMinor(amount, paidCurrency);
  // The type test lets a prize of 0 count as a number. With 3000 in USD won and NGN paid, the USD
  // sum is the main line and the NGN sum the caption; with both in NGN only the paid sum shows.
  const isConverted = typeof prize_amount === 'number' && Boolean(prize_currency) && prize_currency !== paidCurrency;
  return (
    <View style={styles.amount}>
      <AppText variant="strong" weight="bold" color="ctaText" tabular>
        {isConverted ? formatMoneyMinor(prize_amount, prize_currency) : paid}
      </AppText>
      {isConverted ? (
        <AppText variant="caption" muted tabular>
          {paid}
        </AppText>
      ) : null}
    </View>
  );
}

const styles = StyleSheet.create({ rank: { minWidth: 28 }, name: { flex: 1 }, amount: { alignItems: 'flex-end' } });
