/*
 * Lets the player set two times of day, both held as minutes after midnight, with one pair of
 * wheels. `Picker` keeps a draft of the two times and the name of the one being edited; the `Edge`
 * cards switch that name, and the wheels rewrite the named time through `turn`. The parent hears
 * nothing of the draft until Save, which hands over both times and then closes. Closing unmounts
 * `Picker`, and the draft goes with it.
 */
import { useState } from 'react';
import { StyleSheet } from 'react-native';

import { AppText } from '@/kit/controls/AppText';
import { Button } from '@/kit/controls/Button';
import { Card, Divider } from '@/kit/controls/Card';
import { Row } from '@/kit/controls/Row';
import { useAction } from '@/kit/data/useAction';
import { SheetScaffold } from '@/kit/messages/SheetScaffold';
import { space } from '@/kit/theme/tokens';

import { MINUTE_STEP, minuteText, onPickerStep } from './quietHours';
import { Wheel } from './Wheel';

type Props = {
  readonly visible: boolean;
  readonly onClose: () => void;
  readonly startMinute?: number;
  readonly endMinute?: number;
  readonly onConfirm: (window: { readonly start: number; readonly end: number }) => unknown;
};

const HOURS = Array.from({ length: 24 }, (_, hour) => hour);
/**
 * The step must divide 60. With 5 there are 12 rows, 0 to 55; a step of 7 would give 8 rows that
 * end at 49 and leave out 56.
 */
const MINUTES = Array.from({ length: 60 / MINUTE_STEP }, (_, step) => step * MINUTE_STEP);

/** Sets the start and the end of the quiet window. Each opening begins at the stored window. */
export function QuietHoursPickerSheet({ visible, ...props }: Props) {
  // The key also starts a new draft when the stored window changes while the sheet is open.
  return visible ? <Picker key={`${props.startMinute} ${props.endMinute}`} {...props} /> : null;
}

function Picker({ onClose, startMinute, endMinute, onConfirm }: Omit<Props, 'visible'>) {
  // The wheels need a time that lies on one of their rows, so 487 (08:07) starts as 485 (08:05). A
  // missing time starts at 0, midnight.
  const [times, setTimes] = useState({ start: onPickerStep(startMinute), end: onPickerStep(endMinute) });
  const [edge, setEdge] = useState<keyof typeof times>('start');
  const hourOf = (time: number) => Math.floor(time / 60);
  // Works from the newest draft and leaves the other time alone. With 1325 (22:05) chosen, hour 7
  // gives 7 * 60 + 5 = 425, which is 07:05.
  const turn = (change: (time: number) => number) => setTimes((now) => ({ ...now, [edge]: change(now[edge]) }));

  // The sheet closes without waiting for what `onConfirm` returns.
  const { run: save } = useAction(() => {
    onConfirm(times);
    onClose();
  });

  return (
    <SheetScaffold
      visible
      title="Quiet hours"
      onRequestClose={onClose}
      contentContainerStyle={styles.body}
      footer={
        <Row gap={space.md}>
          <Button label="Cancel" variant="secondary" onPress={onClose} style={styles.share} />
          <Button label="Save" onPress={save} style={styles.save} />
        </Row>
      }
    >
      <AppText color="secondary" style={styles.lead}>
        Engagement and social notifications are paused during this window. Wallet alerts always come through.
      </AppText>
      <Row>
        <Edge label="From" time={times.start} isActive={edge === 'start'} onPress={() => setEdge('start')} />
        <Divider vertical />
        <Edge label="To" time={times.end} isActive={edge === 'end'} onPress={() => setEdge('end')} />
      </Row>
      {/* The key remounts the wheels, so one that is still spinning can't change the other time. */}
      <Row key={edge} justify="center">
        <Wheel
          label="Hour"
          values={HOURS}
          value={hourOf(times[edge])}
          onChange={(hour) => turn((time) => hour * 60 + (time % 60))}
        />
        <AppText variant="heading">:</AppText>
        <Wheel
          label="Minute"
          values={MINUTES}
          value={times[edge] % 60}
          onChange={(minute) => turn((time) => hourOf(time) * 60 + minute)}
        />
      </Row>
      <AppText variant="caption" color="secondary" center>
        {times.end <= times.start ? 'Wraps past midnight.' : 'Same day window.'}
      </AppText>
    </SheetScaffold>
  );
}

type EdgeProps = {
  readonly label: string;
  readonly time: number;
  readonly isActive: boolean;
  readonly onPress: () => void;
};

function Edge({ label, time, isActive, onPress }: EdgeProps) {
  // Used twice, so the card's label, such as "From 22:00", matches the time drawn on it.
  const text = minuteText(time);
  return (
    <Card
      label={`${label} ${text}`}
      selected={isActive}
      onPress={onPress}
      padding={space.md}
      gap={0}
      style={styles.share}
    >
      <AppText variant="overline" color="secondary" center>
        {label}
      </AppText>
      <AppText variant="title" color={isActive ? 'accent' : 'onBackground'} tabular center>
        {text}
      </AppText>
    </Card>
  );
}

/**
 * Save takes 1.4 parts to Cancel's 1, about 58% of the width left beside the gap.
 */
const styles = StyleSheet.create({
  body: { gap: space.lg, paddingBottom: space.lg },
  lead: { marginHorizontal: space.xs },
  share: { flex: 1 },
  save: { flex: 1.4 },
});
