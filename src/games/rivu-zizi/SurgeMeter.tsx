import { Meter } from '@/games/runner-kit/screen/Meter';
import { BONUS_COLOR } from '@/games/runner-kit/screen/useRunEffects';
import { type Room, useBoard } from '@/play/attempt/useGameRoom';

import { canSurge, type NovaRushState, SURGE_FULL } from './engine';
import { NOVA_ACCENT } from './useNovaRush';

export function SurgeMeter({ room }: { readonly room: Room<NovaRushState> }) {
  const percent = useBoard(room, ({ surgeMeter }) => Math.min(100, (100 * surgeMeter) / SURGE_FULL));
  const isReady = useBoard(room, canSurge);
  const isSurging = useBoard(room, ({ surging }) => surging);
  return (
    <Meter
      color={isReady ? BONUS_COLOR : NOVA_ACCENT}
      icon="lightning-bolt"
      ink={isReady ? BONUS_COLOR : '#9C90C9'}
      label={isSurging ? 'WARP!' : isReady ? 'SURGE READY' : 'WARP'}
      percent={percent}
    />
  );
}
