import { useClock } from '@/core/device/clock';
import { selectHomeMyGroups } from '@/home/homeSlice';
import { useArranged } from '@/kit/data/useHold';
import { gameSync } from '@/play/attempt/gameSync';
import { useAppSelector } from '@/store/hooks';
import type { MyGroupRow } from '@/tournaments/rowTypes';

/**
 * The id of a live game in which the player has begun an attempt and not ended it, or null: its clock goes on. After the
 * app was killed in a run, this phone's own record is there before any answer of the service. A run that has ended keeps its
 * place until the next visit or refresh.
 */
export function useOpenRun(): string | null {
  const games = useAppSelector(selectHomeMyGroups);
  const openRun = useClock((ms) => games.find((game) => isRunOpen(game, ms))?.group_id ?? null);
  const arranged = useArranged(openRun);
  return openRun ?? arranged;
}

function isRunOpen({ group_id, group_status, member_status }: MyGroupRow, ms: number): boolean {
  const isKeptHere = (gameSync.getMirrorSync(group_id)?.deadlineMs ?? 0) > ms;
  return group_status === 'STARTED' && (isKeptHere || member_status?.toUpperCase() === 'PLAYING');
}
