/*
 * Draws one joined group as a card that opens the group's lobby when pressed. The texts and the
 * status colour come from the helpers in `historyRows`, so this component only decides which parts
 * appear. The same press target serves live and finished groups; the Resume pill is a visual cue
 * with no handler of its own.
 */
import { StyleSheet } from 'react-native';

import { AppText } from '@/kit/controls/AppText';
import { Card } from '@/kit/controls/Card';
import { Icon } from '@/kit/controls/Icon';
import { ListRow } from '@/kit/controls/ListRow';
import { Pill } from '@/kit/controls/Pill';
import { Row } from '@/kit/controls/Row';
import { space } from '@/kit/theme/tokens';
import { GameIcon } from '@/tournaments/GameIcon';
import type { MyGroupRow } from '@/tournaments/rowTypes';
import { TaggedTitle } from '@/tournaments/tags/TaggedTitle';
import { openLobby } from '@/tournaments/tournamentRoutes';

import { historyLine, statusLook, winningsText } from './historyRows';

export function HistoryRow({ row }: { readonly row: MyGroupRow }) {
  // Null when nothing was paid, which leaves the winnings out of the last line.
  const winnings = winningsText(row);
  // Built for each row but shown only while `is_active` is true, so finished groups have nothing
  // trailing.
  const resume = <Pill label="Resume" icon="play" variant="solid" color="cta" textColor="onCta" size={12} />;
  return (
    <Card padding={0}>
      <ListRow
        onPress={() => openLobby(row.group_id)}
        leading={<GameIcon uri={row.game_icon_url} />}
        title={
          <TaggedTitle row={row} entry>
            {row.tournament_name}
          </TaggedTitle>
        }
        trailing={row.is_active ? resume : null}
      >
        <AppText variant="caption" muted numberOfLines={1} style={styles.line}>
          {historyLine(row)}
        </AppText>
        <Row wrap style={styles.line}>
          <Pill {...statusLook(row.group_status)} variant="outline" dot />
          {row.is_private ? <Icon name="lock-closed" size={12} color="mutedText" label="Private" /> : null}
          {winnings ? (
            <AppText variant="caption" weight="semiBold" color="successText" tabular>
              {winnings}
            </AppText>
          ) : null}
        </Row>
      </ListRow>
    </Card>
  );
}

/**
 * Shared by the detail line and the status line, so both keep the same gap from what is above
 * them.
 */
const styles = StyleSheet.create({ line: { marginTop: space.xs } });
