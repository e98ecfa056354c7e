/*
 * The building blocks of the guide's sections: a titled card, notes, bullets and a table made of
 * flex rows. A table draws its own head through the same inner row component that its body rows
 * use, so head and body line up when both get the same widths. Cells handle text style alone;
 * their width comes from their position in the row.
 */
import { Children, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { AppText } from '@/kit/controls/AppText';
import { Card, Divider } from '@/kit/controls/Card';
import { Row } from '@/kit/controls/Row';
import { radius, space } from '@/kit/theme/tokens';
import { useAppTheme } from '@/kit/theme/useAppTheme';

/** The columns' shares of the table's width. */
type Columns = { readonly widths: readonly number[]; readonly children: ReactNode };
/**
 * Both `intro` and `children` may be missing, so a section can be just a heading.
 */
type SectionProps = { readonly title: string; readonly intro?: string; readonly children?: ReactNode };

type CellProps = {
  readonly strong?: boolean;
  readonly accent?: boolean;
  readonly right?: boolean;
  readonly tone?: 'good' | 'warn';
  /**
   * Plain text or a number, not elements, because the content goes straight into a text component.
   */
  readonly children?: string | number;
};

export function Section({ title, intro, children }: SectionProps) {
  return (
    <Card gap={space.md}>
      <AppText variant="heading" header>
        {title}
      </AppText>
      {intro ? <AppText size={13}>{intro}</AppText> : null}
      {children}
    </Card>
  );
}

/**
 * Takes a single string, so text with values in it must be built as one template string rather
 * than mixed JSX.
 */
export function Note({ children }: { readonly children: string }) {
  return (
    <AppText variant="caption" muted>
      {children}
    </AppText>
  );
}

/**
 * The line itself is the key, so lines within a list must differ. The dot is hidden from screen
 * readers, which then read just the text.
 */
export function Bullets({ lines }: { readonly lines: readonly string[] }) {
  return (
    <View style={styles.bullets}>
      {lines.map((line) => (
        <Row key={line} align="flex-start">
          <AppText size={13} color="accent" aria-hidden>
            •
          </AppText>
          <AppText size={13} style={styles.fill}>
            {line}
          </AppText>
        </Row>
      ))}
    </View>
  );
}

/** With `amounts`, the last column holds figures and its head stands on the right. */
export function Table({
  widths,
  head,
  amounts,
  children,
}: Columns & { readonly head: readonly string[]; readonly amounts?: boolean }) {
  // The colours depend on the theme, so they are set inline beside the static styles. Clipping in
  // `styles.table` keeps the head's background inside the rounded corners. Head texts act as keys
  // and must differ; one of them may be empty.
  const { colors } = useAppTheme();
  return (
    <View style={[styles.table, { borderColor: colors.cardBorder }]}>
      <View style={{ backgroundColor: colors.cardSurface }}>
        <Cells widths={widths}>
          {head.map((text, index) => (
            <AppText
              key={text}
              variant="overline"
              size={10}
              style={amounts && index === head.length - 1 && styles.right}
            >
              {text}
            </AppText>
          ))}
        </Cells>
      </View>
      {children}
    </View>
  );
}

/**
 * The divider goes above the row, which separates the head from the first row and leaves no line
 * under the last.
 */
export function Tr(row: Columns) {
  return (
    <>
      <Divider />
      <Cells {...row} />
    </>
  );
}

export function Cell({ strong, accent, right, tone, children }: CellProps) {
  // A good tone wins over `accent`. A warning and `accent` share one colour, and without either
  // the text keeps its default.
  const emphasis = accent || tone === 'warn' ? 'ctaText' : undefined;
  return (
    <AppText
      size={12}
      weight={strong ? 'semiBold' : 'regular'}
      color={tone === 'good' ? 'successText' : emphasis}
      tabular
      style={right && styles.right}
    >
      {children}
    </AppText>
  );
}

/**
 * `Children.toArray` drops null, undefined and booleans, so a cell left out by a condition would
 * move later cells into the wrong widths. Render an empty `Cell` instead.
 */
function Cells({ widths, children }: Columns) {
  return (
    <Row align="flex-start" style={styles.row}>
      {Children.toArray(children).map((cell, index) => (
        <View key={index} style={{ flex: widths[index] }}>
          {cell}
        </View>
      ))}
    </Row>
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  bullets: { gap: space.sm },
  table: { borderRadius: radius.control, borderWidth: 1, overflow: 'hidden' },
  row: { padding: space.sm },
  right: { textAlign: 'right' },
});
