import type { ComponentProps, ReactNode } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';

import { GameCountdownBase } from '@/play/attempt/GameCountdownBase';
import type { useGameRoom } from '@/play/attempt/useGameRoom';
import { ArcadeHUD } from '@/play/kit/ArcadeHUD';
import { useControlHint } from '@/play/kit/useControlHint';
import { GameGuideSheet } from '@/play/progress/GameGuideSheet';
import { MasteryTitle } from '@/play/progress/MasteryTitle';
import type { useGameGuide } from '@/play/progress/useGameGuide';
import { GameOverModal } from '@/play/room/GameOverModal';
import { useGameShellInsets } from '@/play/room/roomContext';

import { PracticeCards } from './practice/PracticeCards';

type Props = {
  /** What `useGameRoom` gave. */
  readonly room: Pick<ReturnType<typeof useGameRoom>, 'attempt' | 'hud' | 'preRoll' | 'sheet'>;
  readonly guide?: ReturnType<typeof useGameGuide>;
  /** Zero-based: the level of the guide's cards. */
  readonly level: number;
  /** The best level of the run as the player counts, for the title on the game-over sheet. */
  readonly bestLevel: number;
  readonly accent: string;
  /** How the game is played, by touch and by keyboard. */
  readonly hint: readonly [touch: string, keyboard: string];
  readonly objective?: ComponentProps<typeof ArcadeHUD>['objective'];
  readonly moves?: ComponentProps<typeof ArcadeHUD>['moves'];
  /** Between the bar and the board. */
  readonly goal?: ReactNode;
  readonly controls?: ReactNode;
  /** The board: it gets all that is left. */
  readonly children: ReactNode;
};

/** A turned phone has no room above and below a board; what is there moves to its sides. */
const LOW_WINDOW = 520;
/** There the bar begins under the room's own button. */
const ROOM_BUTTON = 44;

/** What a board game has around its board: the bar above it, the how-to-play cards, the count and the end. */
export function GameTable({
  room,
  guide,
  level,
  bestLevel,
  accent,
  hint,
  objective,
  moves,
  goal,
  controls,
  children,
}: Props) {
  const isLow = useWindowDimensions().height < LOW_WINDOW;
  const topInset = useGameShellInsets();
  const controlHint = useControlHint(hint[0], hint[1]);
  return (
    <View style={[styles.table, isLow && styles.row]}>
      <View style={isLow && styles.side}>
        <ArcadeHUD
          {...room.hud}
          moves={moves}
          objective={objective}
          topInset={isLow ? topInset + ROOM_BUTTON : topInset}
        />
        {goal}
      </View>
      {children}
      <View style={isLow && [styles.side, styles.middle]}>{controls}</View>
      <GameOverModal
        {...room.sheet}
        levelBadge={<MasteryTitle level={bestLevel} showLevel size="md" />}
        practiceCards={<PracticeCards gameSlug={room.sheet.gameSlug} score={room.sheet.score} />}
      />
      {guide?.tour ? (
        <GameGuideSheet
          accent={accent}
          level={level}
          note={room.attempt.pauseNote}
          onNext={guide.next}
          onSkip={guide.close}
          opaque={!room.attempt.isPractice}
          tour={guide.tour}
        />
      ) : null}
      <GameCountdownBase {...room.preRoll} accent={accent} hint={controlHint} />
    </View>
  );
}

const styles = StyleSheet.create({
  table: { flex: 1 },
  row: { flexDirection: 'row', paddingHorizontal: 12 },
  side: { width: '30%' },
  middle: { justifyContent: 'center' },
});
