import type { StyleProp, TextStyle } from 'react-native';

import type { useGameRoom } from '@/play/attempt/useGameRoom';
import { Countdown } from '@/play/kit/Countdown';

export type RoomHud = ReturnType<typeof useGameRoom>['hud'];

type Props = { readonly hud: RoomHud; readonly expiredLabel: string; readonly textStyle: StyleProp<TextStyle> };

/** The attempt's clock for a game with its own HUD. It reports the last seconds and time-up to the room. */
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

/** The attempt as "2/3", or null when either number is unknown. */
export function attemptLabelOf({ attemptNumber, attemptsTotal }: RoomHud): string | null {
  return attemptNumber !== null && attemptsTotal !== null ? `${attemptNumber}/${attemptsTotal}` : null;
}
