/*
 * Turns the address parameters into typed props for `PlayScreen`.
 */
import { useLocalSearchParams } from 'expo-router';

import { laterScreen } from '@/shell/later/laterScreen';

const PlayScreen = laterScreen((screens) => screens.PlayScreen);

export default function PlayRoute() {
  // Parameters arrive as text: '3' becomes 3 and '0' stays 0, while a missing or empty count
  // becomes null.
  const { slug, groupId, competitionEndsAt, attemptsTotal, attemptNumber } =
    useLocalSearchParams<Record<string, string>>();
  return (
    <PlayScreen
      attemptNumber={attemptNumber ? Number(attemptNumber) : null}
      attemptsTotal={attemptsTotal ? Number(attemptsTotal) : null}
      competitionEndsAt={competitionEndsAt || null}
      groupId={groupId || null}
      slug={slug ?? ''}
    />
  );
}
