import { StyleSheet, Text, View } from 'react-native';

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
  readonly attemptLabel: string | null;
};

export function ScorePlaque({ score, best, practice, attemptLabel }: Props) {
  return (
    <Glass fill={palette.scoreFill} radius={radius.plaque} style={styles.plaque}>
      <Text style={text.scoreLabel}>SCORE</Text>
      <Score score={score} />
      <View style={styles.footer}>
        <Best best={best} />
        {practice ? <Text style={[styles.pill, styles.practice]}>PRACTICE</Text> : null}
        {!practice && attemptLabel ? <Text style={styles.pill}>{`try ${attemptLabel}`}</Text> : null}
      </View>
    </Glass>
  );
}

function Score({ score }: Pick<Props, 'score'>) {
  return (
    <GradientText colors={palette.gold} style={styles.score}>
      {formatScore(useRollingNumber(score))}
    </GradientText>
  );
}

function Best({ best }: Pick<Props, 'best'>) {
  const value = useLiveNumber(best);
  return value > 0 ? <Text style={styles.pill}>{`🏆 ${formatScore(value)}`}</Text> : null;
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
