import type { StyleProp, TextStyle } from 'react-native';

import type { useGameRoom } from '@/play/attempt/useGameRoom';
import { Countdown } from '@/play/kit/Countdown';

export type RoomHud = ReturnType<typeof useGameRoom>['hud'];

type Props = { readonly hud: RoomHud; readonly expiredLabel: string; readonly textStyle: StyleProp<TextStyle> };

/** The attempt's clock for a game that draws its own HUD. It tells the room of the last seconds and of the end. */
export function RoomClock({ hud, expiredLabel, textStyle }: Props) {
  return (
    <Countdown
      deadline={hud.attemptDeadline}
      expiredLabel={expiredLabel}
      frozenMs={hud.attemptFrozenMs}
      onCriticalTick={hud.onAttemptCriticalTick}
      onElapsed={hud.onAttemptElapsed}
      textStyle={textStyle}
      variant="attempt"
    />
  );
}

/** "2/3", when both numbers are known. */
export function attemptLabelOf({ attemptNumber, attemptsTotal }: RoomHud): string | null {
  return attemptNumber !== null && attemptsTotal !== null ? `${attemptNumber}/${attemptsTotal}` : null;
}
