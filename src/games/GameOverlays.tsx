import { useEffect, useEffectEvent } from 'react';

import type { useGameRoom } from '@/play/attempt/useGameRoom';
import { useControlHint } from '@/play/kit/useControlHint';
import { GameGuideSheet, type GuideLook } from '@/play/progress/GameGuideSheet';
import { MasteryTitle } from '@/play/progress/MasteryTitle';
import type { useGameGuide } from '@/play/progress/useGameGuide';
import { BackGuard } from '@/play/room/BackGuard';
import { GameCountdownBase } from '@/play/room/GameCountdownBase';
import { GameOverModal } from '@/play/room/GameOverModal';

import { PracticeCards } from './practice/PracticeCards';

export type GameOverlaysProps = {
  /** The result of `useGameRoom`. */
  readonly room: Pick<ReturnType<typeof useGameRoom>, 'attempt' | 'endReason' | 'preRoll' | 'sheet'>;
  readonly guide?: ReturnType<typeof useGameGuide>;
  /** The zero-based level that the guide's cards explain. */
  readonly level: number;
  /** The run's best display level, for the mastery title on the game-over sheet. Without it no title is shown. */
  readonly bestLevel?: number;
  /** The colour of the countdown, and of the guide unless `guideAccent` is given. */
  readonly accent: string;
  readonly guideAccent?: string;
  readonly guideLook?: GuideLook;
  /** The text above the countdown; "Get ready" by default. */
  readonly label?: string;
  /** How the game is played, by touch and by keyboard. */
  readonly hint: readonly [touch: string, keyboard: string];
};

/** The overlays that every game has: the countdown, the how-to-play cards and the game-over sheet. Render it last. */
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
  const isOver = room.endReason !== null;
  const { isPractice, status } = room.attempt;
  const controlHint = useControlHint(hint[0], hint[1]);
  // Help may be open when the time runs out, and would otherwise cover the next attempt.
  const isHelpOver = room.sheet.visible && Boolean(guide?.tour);
  const closeGuide = useEffectEvent(() => guide?.close());
  useEffect(() => {
    if (isHelpOver) closeGuide();
  }, [isHelpOver]);

  return (
    <>
      <BackGuard
        isEnding={!isPractice && isOver && !room.sheet.visible}
        isRunning={!isPractice && !isOver && status === 'ready'}
      />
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
