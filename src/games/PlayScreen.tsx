import { router, useFocusEffect, useIsFocused, useRoute } from 'expo-router';
import { type ReactNode, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { prizeDeviceBlock } from '@/core/api/prizeDevice';
import { lobbyOf } from '@/core/links/insteadOfGameRoom';
import { useAppTheme } from '@/kit/theme/useAppTheme';
import { GameErrorBoundary } from '@/play/room/GameErrorBoundary';
import { GameShell } from '@/play/room/GameShell';
import { exitGameToOrigin } from '@/play/room/launchOrigin';
import { mayEnterPrizeGame } from '@/play/room/prizeVisit';

import { TOO_OLD } from './phoneProblem';
import { PlayOnPhoneGate } from './PlayOnPhoneGate';
import { getGameEntry } from './registry';
import { RoomNotice } from './RoomNotice';

type Props = {
  readonly slug: string;
  /** The tournament group; null in practice. */
  readonly groupId: string | null;
  readonly competitionEndsAt: string | null;
  readonly attemptsTotal: number | null;
  readonly attemptNumber: number | null;
};

/** Shows the game for a slug. The game is unmounted whenever the screen loses focus. */
export function PlayScreen({ slug, groupId, competitionEndsAt, attemptsTotal, attemptNumber }: Props) {
  const { colors } = useAppTheme();
  const isFocused = useIsFocused();
  const [block] = useState(prizeDeviceBlock);
  const game = getGameEntry(slug);
  const ground = [styles.ground, { backgroundColor: colors.background }];

  if (!isFocused) return <View style={ground} />;
  if (!game) {
    return (
      <GameShell music={false}>
        {groupId ? (
          // An updated phone has entered the player.
          <RoomNotice title="Not in this version" text={TOO_OLD} />
        ) : (
          <RoomNotice title="Coming soon" text="This game is being built — check back shortly." />
        )}
      </GameShell>
    );
  }
  if (groupId && block) {
    return <PlayOnPhoneGate inAppPath={`user/tournaments/group/${encodeURIComponent(groupId)}`} kind={block} />;
  }
  const room = (
    <GameErrorBoundary onExit={exitGameToOrigin} slug={slug}>
      <game.Component
        attemptNumber={attemptNumber}
        attemptsTotal={attemptsTotal}
        competitionEndsAt={competitionEndsAt}
        groupId={groupId}
        key={groupId}
      />
    </GameErrorBoundary>
  );
  return (
    <View style={ground}>
      {groupId ? (
        <PrizeDoor groupId={groupId} key={`${slug} ${groupId}`} slug={slug}>
          {room}
        </PrizeDoor>
      ) : (
        room
      )}
    </View>
  );
}

type DoorProps = { readonly slug: string; readonly groupId: string; readonly children: ReactNode };

/** Lets in only a player who launched this prize game, and sends anybody else to the group's lobby. */
function PrizeDoor({ slug, groupId, children }: DoorProps) {
  const { params } = useRoute();
  // Asked once, because the visit ends a moment before the room closes.
  const [isOpen] = useState(() => mayEnterPrizeGame({ slug, groupId }, params));
  useFocusEffect(() => {
    if (!isOpen) router.replace(lobbyOf(groupId));
  });
  return isOpen ? children : null;
}

const styles = StyleSheet.create({
  ground: { flex: 1 },
});
