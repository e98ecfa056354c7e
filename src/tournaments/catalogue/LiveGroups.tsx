/*
 * Shows the player's active groups in one game, or an invitation to browse when there are none.
 * The groups come from the home feed in the store and are narrowed down here, so nothing is
 * requested. A group's row opens its lobby, while both browse buttons lead to the general
 * tournaments route, which isn't told the game.
 */
import { router } from 'expo-router';
import { StyleSheet, View } from 'react-native';

import { dotted } from '@/core/text/dotted';
import { selectHomeMyGroups } from '@/home/homeSlice';
import type { CatalogGame } from '@/home/homeTypes';
import { AppText } from '@/kit/controls/AppText';
import { Button } from '@/kit/controls/Button';
import { Card } from '@/kit/controls/Card';
import { IconBadge } from '@/kit/controls/IconBadge';
import { ListRow } from '@/kit/controls/ListRow';
import { Pill } from '@/kit/controls/Pill';
import { SectionHeader } from '@/kit/controls/SectionHeader';
import { space } from '@/kit/theme/tokens';
import { useAppSelector } from '@/store/hooks';
import { membersText } from '@/tournaments/rowRules';
import type { MyGroupRow } from '@/tournaments/rowTypes';
import { openLobby, TOURNAMENTS_ROUTE } from '@/tournaments/tournamentRoutes';

/**
 * Wording for the known statuses. The `undefined` in the type makes the reader of the table deal
 * with one that isn't listed.
 */
const STATUS_LABELS: Readonly<Record<string, string | undefined>> = {
  STARTED: 'Live now',
  FILLING: 'Filling',
  ENDED: 'Finishing',
};

const browse = () => router.push(TOURNAMENTS_ROUTE);

/** The player's groups in one game that are still live. */
export function LiveGroups({ game: { slug, name } }: { readonly game: CatalogGame }) {
  // `is_active` decides and not the status: a group that has ENDED still shows while it is flagged
  // active, and a STARTED one without the flag is left out.
  const groups = useAppSelector(selectHomeMyGroups).filter((row) => row.game_slug === slug && row.is_active);
  return (
    <>
      <SectionHeader title="Your live tournaments" action={{ label: 'Browse all', onPress: browse }} />
      {groups.map((row) => (
        <GroupCard key={row.group_id} row={row} />
      ))}
      {groups.length === 0 ? (
        <Card gap={space.md} style={styles.none}>
          <IconBadge icon="trophy-outline" size={48} round />
          <AppText muted center>
            {`You haven't joined a ${name} tournament yet. Browse tournaments to find a group, or practise solo first.`}
          </AppText>
          <Button label={`Browse ${name} tournaments`} icon="search" variant="outline" size="medium" onPress={browse} />
        </Card>
      ) : null}
    </>
  );
}

function GroupCard({ row }: { readonly row: MyGroupRow }) {
  // Only a STARTED group gets the bright pill with a dot; the others are grey.
  const isLive = row.group_status === 'STARTED';
  // STARTED reads 'LIVE NOW' and ENDED reads 'FINISHING'. A status without an entry shows as it
  // was sent, in capitals, so a new one still gets a label.
  const status = (STATUS_LABELS[row.group_status] ?? row.group_status).toUpperCase();
  return (
    <Card padding={0}>
      <ListRow
        onPress={() => openLobby(row.group_id)}
        title={
          <AppText variant="overline" muted>
            {dotted(row.tier, row.currency)}
          </AppText>
        }
        trailing={
          <View style={styles.status}>
            <Pill label={status} color={isLive ? 'successBright' : 'neutralGray'} dot={isLive} />
            <AppText variant="caption" muted tabular>
              {membersText(row)}
            </AppText>
          </View>
        }
        chevron
      >
        <AppText variant="strong" numberOfLines={1}>
          {row.tournament_name}
        </AppText>
      </ListRow>
    </Card>
  );
}

const styles = StyleSheet.create({ none: { alignItems: 'center' }, status: { alignItems: 'flex-end', gap: space.xs } });
