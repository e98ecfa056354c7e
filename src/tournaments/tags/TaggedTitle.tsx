/*
 * Stacks a row's title over a wrapping line of chips. The same row goes to each chip component,
 * which picks the fields it needs and draws nothing when they say nothing.
 */
import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, type TextStyle, View } from 'react-native';

import { AppText } from '@/kit/controls/AppText';
import { Row } from '@/kit/controls/Row';
import { space } from '@/kit/theme/tokens';
import type { PlaceFields } from '@/tournaments/rowRules';
import type { KindFields } from '@/tournaments/rowTypes';

import { CountryTag, type EntryFields, EntryTag, KindTag } from './RowTags';

type Props = {
  /**
   * An intersection of what the chips read, so any row type with these fields fits without
   * conversion. The entry chip is opt-in through `entry`; the kind and country chips are not.
   */
  readonly row: KindFields & EntryFields & PlaceFields;
  /** Also shows what the entry costs. */
  readonly entry?: boolean;
  /** The style of the title's text. */
  readonly style?: StyleProp<TextStyle>;
  readonly children: ReactNode;
};

/** A row's title above its kind, entry and country chips. */
export function TaggedTitle({ row, entry, style, children }: Props) {
  return (
    <View style={styles.block}>
      <AppText variant="strong" style={style}>
        {children}
      </AppText>
      <Row wrap gap={space.xs}>
        <KindTag row={row} />
        {entry ? <EntryTag row={row} /> : null}
        <CountryTag row={row} />
      </Row>
    </View>
  );
}

const styles = StyleSheet.create({ block: { flexShrink: 1, gap: space.xs } });
