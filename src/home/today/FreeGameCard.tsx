/*
 * Shows the day's free game with its reward, its closing time and one button. Whether the player
 * is in this board, and whether the day's free game is used, decide the button's words and look.
 * The press hands the board and the joined flag to enterDailyBoard in each of these cases.
 */
import { StyleSheet } from 'react-native';

import { useClock } from '@/core/device/clock';
import { closesLine, money } from '@/home/boardTexts';
import { selectFreeGameUsedToday } from '@/home/homeSlice';
import type { DailyBoard } from '@/home/homeTypes';
import { AppText } from '@/kit/controls/AppText';
import { Button } from '@/kit/controls/Button';
import { Card } from '@/kit/controls/Card';
import { Row } from '@/kit/controls/Row';
import { space } from '@/kit/theme/tokens';
import { useAppSelector } from '@/store/hooks';
import { GameIcon } from '@/tournaments/GameIcon';

import { enterDailyBoard, useIsJoined } from './todayActions';

export function FreeGameCard({ board }: { readonly board: DailyBoard }) {
  const { game_name, prize, currency } = board;
  const isJoined = useIsJoined()(board.window_group_id);
  const isUsed = useAppSelector(selectFreeGameUsedToday);
  // The line can be missing; the caption then shows the reward alone, without the dot.
  const closes = useClock((nowMs) => closesLine(board.closes_at, nowMs));
  // A missing prize and a prize of 0 both lead to the sentence without an amount.
  const reward =
    prize && prize > 0
      ? `${money(prize, currency)} (paid as bonus) to the best score when 2 or more play`
      : 'The best score wins when 2 or more play';
  // The spaces inside the game's name become non-breaking ones, so a long title wraps outside the
  // name and never in the middle of it.
  return (
    <Card>
      <Row gap={space.md}>
        <GameIcon uri={board.game_icon_url} size={36} round />
        <AppText
          weight="semiBold"
          style={styles.title}
        >{`Free game today · ${game_name.replaceAll(' ', '\u00a0')}`}</AppText>
        <Button
          {...pillOf(game_name, isJoined, isUsed)}
          size="small"
          onPress={() => enterDailyBoard(board, isJoined)}
        />
      </Row>
      <AppText variant="caption" muted>
        {closes ? `${reward} · ${closes}` : reward}
      </AppText>
    </Card>
  );
}

/**
 * Joined is tested before used: when both hold, the player gets "Open" and can return to the game,
 * instead of reading that it is used.
 */
function pillOf(game: string, isJoined: boolean, isUsed: boolean) {
  if (isJoined) return { label: 'Open', accessibilityLabel: 'Open your free game' };
  if (isUsed) return { label: 'Used today', accessibilityLabel: "Today's free game is used" };
  return { label: 'Play free', accessibilityLabel: `Play ${game} free`, variant: 'cta' } as const;
}

const styles = StyleSheet.create({ title: { flex: 1 } });
