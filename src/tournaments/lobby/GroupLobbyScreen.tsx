import { useLocalSearchParams } from 'expo-router';
import { useState } from 'react';
import { StyleSheet } from 'react-native';

import { paramText } from '@/core/links/paramText';
import { BackHeader } from '@/kit/controls/BackHeader';
import { IconButton } from '@/kit/controls/IconButton';
import { Row } from '@/kit/controls/Row';
import { Screen } from '@/kit/controls/Screen';
import { shownLoad } from '@/kit/data/LoadFailure';
import { ShimmerBlock } from '@/kit/data/ShimmerBlock';
import { Skeleton } from '@/kit/data/Skeleton';
import { radius } from '@/kit/theme/tokens';
import { UserProfileSheet } from '@/messaging/profile/UserProfileSheet';
import { byStatus, type GroupMember } from '@/tournaments/groupTypes';
import { playerLabel } from '@/tournaments/playerLabel';
import { TOURNAMENTS_ROUTE } from '@/tournaments/tournamentRoutes';

import { LobbyActionArea } from './LobbyActionArea';
import { LobbyList } from './LobbyList';
import { lobbyAction, resumeAction } from './lobbyRules';
import { LobbySections } from './LobbySections';
import { StatusBanner } from './StatusBanner';
import { useLobby } from './useLobby';

const SUBTITLES = {
  FILLING: 'Waiting for players',
  STARTED: 'Playing',
  ENDED: 'Finished',
  SETTLED: 'Finished',
  CANCELLED: 'Cancelled',
} as const;

/** One group, from filling to its prizes. */
export function GroupLobbyScreen() {
  const lobby = useLobby(paramText(useLocalSearchParams().groupId));
  const [opened, setOpened] = useState<GroupMember | null>(null);
  const { snapshot } = lobby;
  const load = shownLoad(snapshot, lobby.error, lobby.retry);

  if (!snapshot) {
    const { attemptPrompt } = lobby;
    const canResume = lobby.error !== null && attemptPrompt !== null && attemptPrompt !== 'saving';
    return (
      <Screen
        scroll
        header={<BackHeader title="Group" fallbackHref={TOURNAMENTS_ROUTE} />}
        refresh={lobby.load}
        load={load}
        footer={
          canResume ? <LobbyActionArea action={resumeAction(attemptPrompt)} isPlaying={false} lobby={lobby} /> : null
        }
      >
        {lobby.error ? null : <LobbySkeleton />}
      </Screen>
    );
  }

  const { group, tournament, game } = snapshot;
  const action = lobbyAction(snapshot, lobby.attemptPrompt);
  const isPlaying = group.status === 'STARTED';
  const footer = action || isPlaying ? <LobbyActionArea action={action} isPlaying={isPlaying} lobby={lobby} /> : null;
  return (
    <Screen
      load={load}
      header={
        <BackHeader
          title={tournament?.name || 'Group'}
          subtitle={
            game?.name ? `${byStatus<string>(SUBTITLES, group.status, SUBTITLES.STARTED)} · ${game.name}` : undefined
          }
          fallbackHref={TOURNAMENTS_ROUTE}
          trailing={
            <IconButton icon="chatbubbles-outline" label="Open group chat" size={40} filled onPress={lobby.openChat} />
          }
        />
      }
      footer={footer}
    >
      <LobbyList snapshot={snapshot} load={lobby.load} onOpenMember={setOpened}>
        <StatusBanner snapshot={snapshot} onElapsed={lobby.load.reload} />
        <LobbySections snapshot={snapshot} lobby={lobby} />
      </LobbyList>
      <UserProfileSheet
        user={
          opened && {
            id: opened.user_id,
            name: playerLabel(opened),
            username: opened.username,
            avatar: opened.avatar_url,
          }
        }
        onClose={() => setOpened(null)}
      />
    </Screen>
  );
}

function LobbySkeleton() {
  return (
    <>
      <Skeleton count={1} height={84} />
      <Row>
        <ShimmerBlock style={styles.stat} />
        <ShimmerBlock style={styles.stat} />
        <ShimmerBlock style={styles.stat} />
      </Row>
      <ShimmerBlock style={styles.invite} />
    </>
  );
}

const styles = StyleSheet.create({
  stat: { flex: 1, height: 68, borderRadius: radius.card },
  invite: { height: 200, borderRadius: radius.card },
});
