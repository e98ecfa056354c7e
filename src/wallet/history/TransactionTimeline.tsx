import { StyleSheet, View } from 'react-native';

import { formatMoment } from '@/core/time/dateTexts';
import { AppText } from '@/kit/controls/AppText';
import { Card } from '@/kit/controls/Card';
import { Icon, type IconName } from '@/kit/controls/Icon';
import { Row } from '@/kit/controls/Row';
import { inkOf, type Paint, tintOf } from '@/kit/theme/paint';
import { radius, space } from '@/kit/theme/tokens';
import { useAppTheme } from '@/kit/theme/useAppTheme';
import type { SupportNote, TransactionTimelineStep } from '@/wallet/transactionTypes';

type Props = { readonly steps: readonly TransactionTimelineStep[]; readonly supportNote: SupportNote | null };

type Mark = { readonly icon: IconName; readonly size: number; readonly color: Paint; readonly spoken: string };

const UPCOMING: Mark = { icon: 'ellipse-outline', size: 18, color: 'cream', spoken: 'Not yet' };
const MARKS: Readonly<Record<string, Mark | undefined>> = {
  done: { icon: 'checkmark-circle', size: 18, color: 'successBright', spoken: 'Done' },
  current: { icon: 'ellipse', size: 14, color: 'warning', spoken: 'In progress' },
  failed: { icon: 'close-circle', size: 18, color: 'dangerBright', spoken: 'Failed' },
};

const STAMP = { day: 'numeric', month: 'short', hour: '2-digit', minute: '2-digit' } as const;

export function TransactionTimeline({ steps, supportNote }: Props) {
  if (steps.length === 0) return null;
  return (
    <Card gap={space.md}>
      <AppText variant="heading" header>
        Progress
      </AppText>
      <View role="list">
        {steps.map((step, index) => (
          <StepRow key={step.key} step={step} isLast={index === steps.length - 1} />
        ))}
      </View>
      {supportNote?.body ? <NoteBox note={supportNote} /> : null}
    </Card>
  );
}

function StepRow({ step, isLast }: { readonly step: TransactionTimelineStep; readonly isLast: boolean }) {
  const theme = useAppTheme();
  const { icon, size, color, spoken } = MARKS[step.state] ?? UPCOMING;
  const ink = inkOf(theme, color);
  const connector = step.state === 'done' ? ink : tintOf(theme, inkOf(theme, 'cream'), 0.25);
  return (
    <Row role="listitem" align="stretch" gap={space.md}>
      <View style={styles.rail}>
        <View style={styles.mark}>
          <Icon name={icon} size={size} color={ink} label={spoken} />
        </View>
        {isLast ? null : <View style={[styles.connector, { backgroundColor: connector }]} />}
      </View>
      <View style={[styles.texts, !isLast && styles.spaced]}>
        <AppText variant="strong" muted={step.state === 'upcoming'}>
          {step.title}
        </AppText>
        {step.body ? (
          <AppText size={13} muted>
            {step.body}
          </AppText>
        ) : null}
        <Stamp at={step.at} />
      </View>
    </Row>
  );
}

function NoteBox({ note }: { readonly note: SupportNote }) {
  const theme = useAppTheme();
  const surface = { borderLeftColor: theme.colors.accentBlue, backgroundColor: tintOf(theme, 'accentBlue', 0.1) };
  return (
    <View style={[styles.note, surface]}>
      <Row>
        <Icon name="chatbubble-ellipses-outline" size={16} color="infoText" />
        <AppText variant="label" weight="semiBold" color="infoText" style={styles.texts}>
          {note.author}
        </AppText>
        <Stamp at={note.at} />
      </Row>
      <AppText size={13}>{note.body}</AppText>
    </View>
  );
}

function Stamp({ at }: { readonly at: string | null | undefined }) {
  const stamp = formatMoment(at, STAMP, 'en-GB');
  return stamp ? (
    <AppText size={11} muted tabular>
      {stamp}
    </AppText>
  ) : null;
}

const styles = StyleSheet.create({
  rail: { width: 20, alignItems: 'center' },
  mark: { height: 22, justifyContent: 'center' },
  connector: { flex: 1, width: 2, borderRadius: 1, marginVertical: 2 },
  texts: { flex: 1, gap: 2 },
  spaced: { paddingBottom: space.lg },
  note: { gap: space.xs, padding: space.md, borderLeftWidth: 3, borderRadius: radius.control },
});
