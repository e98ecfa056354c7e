/*
 * Shows the score with the best score and the kind of attempt below it. The two numbers arrive as
 * live values, and each is read by a hook in its own small component, so a changing number need
 * not render the whole plaque.
 */
import { StyleSheet, View } from 'react-native';

import { GameText } from '@/play/kit/GameText';
import { GradientText } from '@/play/kit/GradientText';
import { formatScore } from '@/play/kit/grouped';
import { type LiveNumber, useLiveNumber } from '@/play/kit/liveNumber';
import { useRollingNumber } from '@/play/kit/useRollingNumber';

import { Glass } from './Glass';
import { font, palette, radius, text } from './tokens';

type Props = {
  readonly score: LiveNumber;
  readonly best: LiveNumber;
  readonly practice: boolean;
  /**
   * Null when there is no attempt to name. Practice hides the label too.
   */
  readonly attemptLabel: string | null;
};

/**
 * At most one of the two last pills is shown, and practice wins.
 */
export function ScorePlaque({ score, best, practice, attemptLabel }: Props) {
  return (
    <Glass fill={palette.scoreFill} radius={radius.plaque} style={styles.plaque}>
      <GameText style={text.scoreLabel}>SCORE</GameText>
      <Score score={score} />
      <View style={styles.footer}>
        <Best best={best} />
        {practice ? <GameText style={[styles.pill, styles.practice]}>PRACTICE</GameText> : null}
        {!practice && attemptLabel ? <GameText style={styles.pill}>{`try ${attemptLabel}`}</GameText> : null}
      </View>
    </Glass>
  );
}

/**
 * The rolling value is formatted at each step, so the digits keep their grouping while they
 * change.
 */
function Score({ score }: Pick<Props, 'score'>) {
  return (
    <GradientText colors={palette.gold} style={styles.score}>
      {formatScore(useRollingNumber(score))}
    </GradientText>
  );
}

/**
 * A best score of zero shows no pill.
 */
function Best({ best }: Pick<Props, 'best'>) {
  const value = useLiveNumber(best);
  return value > 0 ? <GameText style={styles.pill}>{`🏆 ${formatScore(value)}`}</GameText> : null;
}

const styles = StyleSheet.create({
  plaque: { alignSelf: 'center', alignItems: 'center', minWidth: 116, paddingHorizontal: 10, paddingVertical: 8 },
  score: {
    ...text.scoreNum,
    textShadowColor: 'rgba(40,8,0,0.4)',
    textShadowOffset: { width: 0, height: 2 },
    textShadowRadius: 4,
  },
  footer: { flexDirection: 'row', gap: 4 },
  pill: {
    paddingHorizontal: 7,
    borderRadius: 9,
    borderWidth: 1,
    borderColor: palette.stroke,
    fontFamily: font.body,
    fontSize: 10,
    lineHeight: 16,
    color: palette.inkSoft,
  },
  practice: { borderColor: palette.done, color: palette.good[0] },
});
