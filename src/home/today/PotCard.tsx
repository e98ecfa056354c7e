/*
 * Shows the day's paid pot: its facts, a link to the prize guide, two buttons and a line for
 * sharing. The board, the wallets and the fee tiers go into potButton, which gives the main
 * button's label and tells whether a deposit must come first; a player who is already in skips
 * that step. For a player who is not in, the facts open the tournament, while the main button
 * enters the pot or opens the wallet.
 */
import { StyleSheet } from 'react-native';

import { selectWallets } from '@/core/money/walletSlice';
import { boardEntryLine, boardShareText, closesLine, money } from '@/home/boardTexts';
import type { DailyBoard } from '@/home/homeTypes';
import { PrizeGuideLink } from '@/home/prizes/PrizeGuideLink';
import { DarkCard } from '@/home/sections/DarkCard';
import { TextLink } from '@/home/sections/TextLink';
import { AppText } from '@/kit/controls/AppText';
import { Button } from '@/kit/controls/Button';
import { IconLine } from '@/kit/controls/IconLine';
import { Row } from '@/kit/controls/Row';
import { Touchable } from '@/kit/controls/Touchable';
import { shareText } from '@/kit/messages/shareText';
import { space } from '@/kit/theme/tokens';
import { useAppSelector } from '@/store/hooks';
import { openGameDetail } from '@/tournaments/catalogue/gameRoutes';
import { GameIcon } from '@/tournaments/GameIcon';
import { TimeLine } from '@/tournaments/open/OpenRow';
import { boardSplitLine } from '@/tournaments/prizeTexts';
import type { FeeTier } from '@/tournaments/prizeTypes';
import { TaggedTitle } from '@/tournaments/tags/TaggedTitle';
import { openLobby, openTournament } from '@/tournaments/tournamentRoutes';

import { PoolSoFar } from './PoolSoFar';
import { potButton, type PotButton } from './potButton';
import { enterDailyBoard, openWallet, useIsJoined } from './todayActions';

/**
 * The tiers may be undefined, but the prop itself is required: a caller without tiers has to say
 * so, and one that forgets to pass them fails the type check.
 */
type Props = { readonly pot: DailyBoard; readonly tiers: readonly FeeTier[] | undefined };

const BACKGROUND = ['#4C1D95', '#1F1454'] as const;
const SOFT_TEXT = 'walletCardTextSecondary';

/** The day's paid pot: the first thing on Home that asks to be played. */
export function PotCard({ pot, tiers }: Props) {
  const { label, game_name, currency, pool_so_far } = pot;
  const wallets = useAppSelector(selectWallets);
  const isJoined = useIsJoined()(pot.window_group_id);
  // The object for a joined player has no needsDeposit, so the press below goes to enterDailyBoard
  // and not to the wallet, whatever the balance. The annotation is what lets that handler read
  // needsDeposit on both forms.
  const button: PotButton = isJoined ? { label: 'Open your game' } : potButton(pot, wallets, tiers);
  // The split is worked out from the number of players so far, so it has to be computed again as
  // the board's data changes. Without a split the line is left out.
  const split = boardSplitLine(pot.split, pot.players);
  // The route carries the game but no autojoin parameter, so pressing the facts is not yet a
  // request to join. Only the main button enters the pot.
  const openDetails = () =>
    isJoined ? openLobby(pot.window_group_id) : openTournament(pot.tournament_id, { game_id: pot.game_id });

  // The title is put together first and then upper-cased as a whole: "Daily pot" and "Chess" on a
  // continuing board give "DAILY POT · CHESS · DAY 2". A pool of 0 is not shown. The buttons stand
  // beside the touchable facts and not inside them, so each press has one clear target.
  return (
    <DarkCard colors={BACKGROUND}>
      <Touchable label={`Open the ${label}: ${game_name}`} onPress={openDetails} style={styles.facts}>
        <Row gap={space.md} style={styles.head}>
          <GameIcon uri={pot.game_icon_url} size={52} round />
          <TaggedTitle row={pot}>
            {`${label} · ${game_name}${pot.continuing ? ' · day 2' : ''}`.toUpperCase()}
          </TaggedTitle>
        </Row>
        {pool_so_far > 0 ? <PoolSoFar amount={money(pool_so_far, currency)} size={32} /> : null}
        <IconLine icon="ticket-outline" color="onBackground" weight="medium" tabular>
          {boardEntryLine(pot)}
        </IconLine>
        <TimeLine textAt={(nowMs) => closesLine(pot.closes_at, nowMs) ?? ''} />
        {split ? <IconLine icon="pie-chart-outline" color={SOFT_TEXT}>{`Prize split: ${split}`}</IconLine> : null}
      </Touchable>
      <PrizeGuideLink compact label="How is this split? Fees and places" />
      <Row align="stretch">
        <Button
          label={button.label}
          variant="cta"
          onPress={() => (button.needsDeposit ? openWallet() : enterDailyBoard(pot, isJoined))}
          style={styles.main}
        />
        <Button
          label="Practise"
          accessibilityLabel={`Practise ${game_name}`}
          variant="secondary"
          size="medium"
          onPress={() => openGameDetail(pot.game_slug ?? '')}
        />
      </Row>
      <Row>
        <AppText variant="caption" color={SOFT_TEXT} style={styles.fill}>
          Full refund if fewer than 2 join.
        </AppText>
        <TextLink
          text="Share"
          label={`Share ${label}`}
          role="button"
          icon="share-social-outline"
          color="onBackground"
          onPress={() => shareText({ message: boardShareText(pot) })}
        />
      </Row>
    </DarkCard>
  );
}

const styles = StyleSheet.create({
  facts: { gap: space.xs },
  head: { marginBottom: space.xs },
  fill: { flex: 1 },
  main: { flex: 1, paddingHorizontal: space.md },
});
