import { GameCountdownBase } from '@/play/attempt/GameCountdownBase';
import type { useGameRoom } from '@/play/attempt/useGameRoom';
import { useControlHint } from '@/play/kit/useControlHint';
import { GameGuideSheet, type GuideLook } from '@/play/progress/GameGuideSheet';
import { MasteryTitle } from '@/play/progress/MasteryTitle';
import type { useGameGuide } from '@/play/progress/useGameGuide';
import { GameOverModal } from '@/play/room/GameOverModal';

import { PracticeCards } from './practice/PracticeCards';

export type GameOverlaysProps = {
  /** What `useGameRoom` gave. */
  readonly room: Pick<ReturnType<typeof useGameRoom>, 'attempt' | 'preRoll' | 'sheet'>;
  readonly guide?: ReturnType<typeof useGameGuide>;
  /** Zero-based: the level of the guide's cards. */
  readonly level: number;
  /** The best level of the run as the player counts, for the title on the game-over sheet; none shows no title. */
  readonly bestLevel?: number;
  /** Of the count, and of the guide unless that has its own. */
  readonly accent: string;
  readonly guideAccent?: string;
  readonly guideLook?: GuideLook;
  /** Above the count; "Get ready" by default. */
  readonly label?: string;
  /** How the game is played, by touch and by keyboard. */
  readonly hint: readonly [touch: string, keyboard: string];
};

/** What covers any game, whatever its HUD: the count, the how-to-play cards and the game-over sheet. Render it last. */
export function GameOverlays({
  room,
  guide,
  level,
  bestLevel,
  accent,
  guideAccent,
  guideLook,
  label,
  hint,
}: GameOverlaysProps) {
  const controlHint = useControlHint(hint[0], hint[1]);
  return (
    <>
      <GameOverModal
        {...room.sheet}
        levelBadge={bestLevel === undefined ? null : <MasteryTitle level={bestLevel} showLevel size="md" />}
        practiceCards={<PracticeCards gameSlug={room.sheet.gameSlug} score={room.sheet.score} />}
      />
      {guide?.tour ? (
        <GameGuideSheet
          accent={guideAccent ?? accent}
          level={level}
          look={guideLook}
          note={room.attempt.pauseNote}
          onNext={guide.next}
          onSkip={guide.close}
          opaque={!room.attempt.isPractice}
          tour={guide.tour}
        />
      ) : null}
      <GameCountdownBase {...room.preRoll} accent={accent} hint={controlHint} label={label} />
    </>
  );
}
