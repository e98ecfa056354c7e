/*
 * Draws one win with the player, the game and tournament, the amount, and the rank and age. The
 * row works out its own age from the clock, while the press handler belongs to the caller: WinRow
 * converts the win into a sheet user and hands it over, so the lists can pass their `showPlayer`
 * directly.
 */
import { StyleSheet, View } from 'react-native';

import { EliteBadge } from '@/account/EliteBadge';
import { useClock } from '@/core/device/clock';
import { formatMoneyMinor } from '@/core/money/formatMoney';
import { dotted } from '@/core/text/dotted';
import { formatTimeAgo } from '@/home/formatTimeAgo';
import type { RecentWin } from '@/home/homeTypes';
import { AppText } from '@/kit/controls/AppText';
import { ListRow } from '@/kit/controls/ListRow';
import { PlayerAvatar } from '@/messaging/PlayerAvatar';
import { PlayerName } from '@/messaging/PlayerName';
import type { SheetUser } from '@/messaging/profile/UserProfileSheet';

import { initialsOf, winnerToSheetUser } from './rankingTexts';

type Props = { readonly win: RecentWin; readonly onOpen: (winner: SheetUser) => void };

/** One prize that was paid to a player. */
export function WinRow({ win, onOpen }: Props) {
  // The current time comes from the clock hook, not from a call to Date during render, so the text
  // depends only on `paid_at` and the time handed in.
  const age = useClock((nowMs) => formatTimeAgo(win.paid_at, nowMs));
  return (
    <ListRow
      onPress={() => onOpen(winnerToSheetUser(win))}
      leading={<PlayerAvatar uri={win.avatar_url} initials={initialsOf(win)} size={40} />}
      title={
        <PlayerName variant="strong" size={14} numberOfLines={1}>
          {win.username || 'A player'}
          <EliteBadge on={win.elite} />
        </PlayerName>
      }
      subtitle={dotted(win.game_name || 'Game', win.tournament_name)}
      subtitleLines={2}
      trailing={
        <View style={styles.end}>
          <AppText variant="strong" color="successText" tabular>
            {`+${formatMoneyMinor(win.amount, win.currency)}`}
          </AppText>
          <AppText size={11} muted>
            {dotted(win.rank && `#${win.rank}`, age)}
          </AppText>
        </View>
      }
    />
  );
}

const styles = StyleSheet.create({ end: { alignItems: 'flex-end', gap: 2 } });
