import { StyleSheet } from 'react-native';

import { formatMoneyMinor } from '@/core/money/formatMoney';
import { AppText } from '@/kit/controls/AppText';
import { Card, Divider } from '@/kit/controls/Card';
import { IconNote } from '@/kit/controls/IconNote';
import { Row } from '@/kit/controls/Row';
import { space } from '@/kit/theme/tokens';
import { GameIcon } from '@/tournaments/GameIcon';
import type { TournamentGameNight } from '@/tournaments/tournamentTypes';

import { type EntryOffer, usualFeeNote } from './entryOffer';
import { priceText } from './priceText';
import type { EntryFunds } from './useEntryFunds';

/** The head of the join sheet: the price, the prize, the game, and what is special about this entry. */
export function EntrySummary({ offer, funds }: { readonly offer: EntryOffer; readonly funds: EntryFunds }) {
  const { entry_price, win_price, currency } = funds.priced;
  const { game, gameNight, proNotice } = offer;
  return (
    <>
      <Card>
        <Row justify="space-between">
          <AppText muted>Entry fee</AppText>
          <AppText variant="title" tabular>
            {entry_price > 0 ? priceText(funds) : formatMoneyMinor(0, currency)}
          </AppText>
        </Row>
        {win_price > 0 ? (
          <Row justify="space-between">
            <AppText muted>Top prize</AppText>
            <AppText variant="heading" color="ctaText" tabular>
              {formatMoneyMinor(win_price, currency)}
            </AppText>
          </Row>
        ) : null}
        {game ? (
          <>
            <Divider />
            <Row>
              <AppText muted style={styles.label}>
                Game
              </AppText>
              <GameIcon uri={game.icon_url} size={28} />
              <AppText variant="strong" style={styles.name}>
                {game.name}
              </AppText>
            </Row>
          </>
        ) : null}
      </Card>
      {gameNight ? (
        <IconNote icon="moon" tint="cta">
          {gameNightNote(gameNight)}
        </IconNote>
      ) : null}
      {proNotice ? (
        <IconNote icon="information-circle" tint="accentBlue">
          {proNotice}
        </IconNote>
      ) : null}
    </>
  );
}

function gameNightNote(night: TournamentGameNight): string {
  return `Game Night takes a ${night.fee_percent}% fee${usualFeeNote(night)}.`;
}

const styles = StyleSheet.create({ label: { flexGrow: 1, marginRight: space.sm }, name: { flexShrink: 1 } });
