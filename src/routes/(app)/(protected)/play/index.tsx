import { useLocalSearchParams } from 'expo-router';

import { PlayScreen } from '@/games/PlayScreen';

export default function PlayRoute() {
  const { slug, groupId, competitionEndsAt, attemptsTotal } = useLocalSearchParams<Record<string, string>>();
  return (
    <PlayScreen
      attemptsTotal={attemptsTotal ? Number(attemptsTotal) : null}
      competitionEndsAt={competitionEndsAt || null}
      groupId={groupId || null}
      slug={slug ?? ''}
    />
  );
}
