/*
 * Lets a user pick a date of birth from three columns in a sheet and hands it back as one string.
 * The field keeps no date itself: it parses `value` for display and passes the result to the sheet
 * as a starting point. The sheet holds its own draft, which reaches `onChange` only on
 * confirmation, so cancelling leaves the form untouched.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { AppText } from '@/kit/controls/AppText';
import { Button } from '@/kit/controls/Button';
import { Icon } from '@/kit/controls/Icon';
import { Touchable } from '@/kit/controls/Touchable';
import { useAction } from '@/kit/data/useAction';
import { SheetScaffold } from '@/kit/messages/SheetScaffold';
import { useAppTheme } from '@/kit/theme/useAppTheme';

import {
  daysInMonth,
  formatDateOfBirth,
  MAX_AGE_YEARS,
  MIN_AGE_YEARS,
  MONTHS,
  parseDateOfBirth,
  todayParts,
  type DateParts,
} from './ageRules';
import { PickerColumn } from './PickerColumn';

type Props = {
  /** "YYYY-MM-DD" or empty. */
  readonly value: string;
  /**
   * Called only with a complete date, never with a partly chosen one.
   */
  readonly onChange: (date: string) => void;
  /**
   * False, an empty string and undefined all mean that there is no error.
   */
  readonly error?: string | false;
  readonly label?: string;
  readonly disabled?: boolean;
};

/** A field that shows the chosen date and opens a sheet to choose it. */
export function DateOfBirthField({ value, onChange, error, label = 'Date of Birth', disabled = false }: Props) {
  const { colors } = useAppTheme();
  const [isOpen, setOpen] = useState(false);
  const date = parseDateOfBirth(value);
  // Months count from 1 but MONTHS from 0, so month 4 reads MONTHS[3]. Without a parsed date this
  // stays empty, which brings up the placeholder and the "Select your" label.
  const shown = date ? `${date.day} ${MONTHS[date.month - 1]} ${date.year}` : '';

  return (
    <View style={styles.group}>
      <AppText weight="medium" size={18}>
        {label}
      </AppText>
      <Touchable
        label={shown ? `${label}: ${shown}` : `Select your ${label}`}
        disabled={disabled}
        onPress={() => setOpen(true)}
        style={[
          styles.box,
          { borderColor: error ? colors.errorText : colors.fieldBorder },
          error ? styles.failed : null,
        ]}
      >
        <AppText
          numberOfLines={1}
          size={16}
          color={shown ? colors.onBackground : colors.mutedText}
          style={styles.value}
        >
          {shown || 'Select your date of birth'}
        </AppText>
        <Icon name="calendar-outline" size={22} color="mutedText" />
      </Touchable>
      <View style={styles.notes}>
        {error ? (
          <AppText accessibilityRole="alert" aria-live="polite" color="errorText">
            {error}
          </AppText>
        ) : null}
        <AppText muted>You must be {MIN_AGE_YEARS} or over to join paid games.</AppText>
      </View>
      {isOpen ? <DateSheet start={date} onChange={onChange} onClose={() => setOpen(false)} /> : null}
    </View>
  );
}

type SheetProps = {
  readonly start: DateParts | null;
  readonly onChange: (date: string) => void;
  readonly onClose: () => void;
};

/**
 * Mounted only while open, so each opening starts again from the field's date and drops a draft
 * that was cancelled.
 */
function DateSheet({ start, onChange, onClose }: SheetProps) {
  // Each part may be missing until it is chosen; without a starting date all three are.
  const [{ year, month, day }, setChosen] = useState<Partial<DateParts>>(start ?? {});
  // The latest year on offer. With a minimum age of 18 in the year 2030 it would be 2012, and the
  // year column counts back from there.
  const youngest = todayParts().year - MIN_AGE_YEARS;
  // Until a year and month are chosen, January of the youngest year stands in, so all 31 days can
  // be picked first.
  const days = daysInMonth(year ?? youngest, month ?? 1);
  // Merges into the latest draft, so choosing one part keeps the other two.
  const choose = (part: Partial<DateParts>) => setChosen((chosen) => ({ ...chosen, ...part }));
  const isComplete = year !== undefined && month !== undefined && day !== undefined;

  const { run: confirm } = useAction(() => {
    if (!isComplete) return;
    // The draft may hold a day that the month lacks, as when 31 is picked before February. Capping
    // it here turns 31 into 28, or 29 in a leap year, while the draft keeps 31 in case a longer
    // month is chosen next.
    onChange(formatDateOfBirth({ year, month, day: Math.min(day, days) }));
    onClose();
  });

  // The columns work with positions from 0, so day 14 is entry 13, and a year's position is its
  // distance from `youngest`. An unset part passes undefined through the && instead of becoming
  // NaN.
  return (
    <SheetScaffold
      visible
      onRequestClose={onClose}
      closeLabel="Close date picker"
      title="Date of birth"
      maxWidth={480}
      header={
        <View style={styles.columns}>
          <PickerColumn
            label="Day"
            entries={range(days).map(String)}
            chosen={day && day - 1}
            onChoose={(i) => choose({ day: i + 1 })}
          />
          <PickerColumn
            label="Month"
            entries={MONTHS}
            chosen={month && month - 1}
            onChoose={(i) => choose({ month: i + 1 })}
            wide
          />
          <PickerColumn
            label="Year"
            entries={range(MAX_AGE_YEARS - MIN_AGE_YEARS + 1).map((count) => String(youngest + 1 - count))}
            chosen={year && youngest - year}
            onChoose={(i) => choose({ year: youngest - i })}
          />
        </View>
      }
      footer={
        <View style={styles.buttons}>
          <Button label="Cancel" variant="secondary" onPress={onClose} style={styles.button} />
          <Button label="Confirm" disabled={!isComplete} onPress={confirm} style={styles.button} />
        </View>
      }
    />
  );
}

/** 1 to `count`. */
function range(count: number): number[] {
  // Array positions start at 0, hence the added 1: range(3) gives 1, 2, 3. In the year column,
  // count 1 therefore yields `youngest` itself.
  return Array.from({ length: count }, (_, index) => index + 1);
}

/**
 * Border and padding add up to 17 on each side in both states: 1 + 16 normally, 2 + 15 with an
 * error. Change them together.
 */
const styles = StyleSheet.create({
  group: { gap: 8 },
  box: {
    minHeight: 50,
    marginTop: 6,
    borderRadius: 14,
    borderWidth: 1,
    paddingHorizontal: 16,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
  },
  // Less padding makes up for the thicker border, so the text doesn't move.
  failed: { borderWidth: 2, paddingHorizontal: 15 },
  value: { flex: 1 },
  // Reserves two lines, so the form doesn't shift when an error appears.
  notes: { minHeight: 40 },
  columns: { flexDirection: 'row', gap: 8, marginTop: 8 },
  buttons: { flexDirection: 'row', gap: 12, marginTop: 16 },
  button: { flex: 1 },
});
