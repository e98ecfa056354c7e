import { GameShell } from '@/play/room/GameShell';

import { NO_3D } from './phoneProblem';
import { RoomNotice } from './RoomNotice';

/** Stands in for a 3D game on a device that can't draw it, before any attempt is used up. */
export function No3dScreen() {
  return (
    <GameShell music={false}>
      <RoomNotice title="Not on this phone" text={NO_3D} />
    </GameShell>
  );
}
