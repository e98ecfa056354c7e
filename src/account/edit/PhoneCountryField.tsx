/*
 * Takes a national phone number and lets the player pick the dial code from a searchable sheet.
 * Number, dial code and flag belong to the parent: typing and picking just call back, and the new
 * values arrive as props. The field itself keeps whether the sheet is open and what was searched,
 * and searchCountries filters the list on each render. An empty search matches every country, so
 * the sheet starts with the full list.
 */
import { useState } from 'react';
import { FlatList, StyleSheet, useWindowDimensions, View } from 'react-native';

import { type DialCountry, searchCountries } from '@/account/dialCountries';
import { AppText } from '@/kit/controls/AppText';
import { Button } from '@/kit/controls/Button';
import { Divider } from '@/kit/controls/Card';
import { Icon } from '@/kit/controls/Icon';
import { Row } from '@/kit/controls/Row';
import { SearchField } from '@/kit/controls/SearchField';
import { TextField } from '@/kit/controls/TextField';
import { Touchable } from '@/kit/controls/Touchable';
import { useKeyboardHeight } from '@/kit/controls/useKeyboardHeight';
import { SheetScaffold } from '@/kit/messages/SheetScaffold';
import { MIN_TOUCH, radius, space } from '@/kit/theme/tokens';
import { useAppTheme } from '@/kit/theme/useAppTheme';

type Props = {
  /**
   * Shown as given, beside the dial code and not including it.
   */
  readonly number: string;
  readonly dialCode: string;
  readonly flag: string;
  /**
   * Gets the text with everything but digits removed, possibly an empty string.
   */
  readonly onChangeNumber: (digits: string) => void;
  readonly onPickCountry: (country: DialCountry) => void;
  readonly errorMessage?: string | null;
  readonly hint?: string;
  readonly label?: string;
};

/** The list's share of the height that the keyboard leaves free. */
const LIST_SHARE = 0.55;

/** A national number beside its country's dial code, which opens a sheet to pick another. */
export function PhoneCountryField({ number, dialCode, flag, errorMessage, hint, label = 'Phone', ...on }: Props) {
  const { colors } = useAppTheme();
  const [isOpen, setOpen] = useState(false);
  // Cleared by a pick but not by Done or another way of closing, so the sheet then reopens with
  // the same search.
  const [search, setSearch] = useState('');
  // The search field focuses itself, so the keyboard usually covers part of the sheet. With a
  // window of 800 and a keyboard of 300 the list gets 500 × 0.55 = 275.
  const listHeight = (useWindowDimensions().height - useKeyboardHeight()) * LIST_SHARE;

  // The parent hears of the country first; the sheet is then closed and the search emptied for the
  // next time.
  function pick(country: DialCountry) {
    on.onPickCountry(country);
    setOpen(false);
    setSearch('');
  }

  function renderCountry({ item }: { readonly item: DialCountry }) {
    // Neither part is enough alone: several countries share +1, and a country with several dial
    // codes has the same flag on each of its rows.
    const isChosen = item.dialCode === dialCode && item.flag === flag;
    return (
      <Touchable
        label={`${item.name} ${item.dialCode}`}
        selected={isChosen}
        onPress={() => pick(item)}
        style={[styles.country, isChosen && { backgroundColor: colors.cardSurface }]}
      >
        <AppText size={20}>{item.flag}</AppText>
        <AppText numberOfLines={1} style={styles.fill}>
          {item.name}
        </AppText>
        <AppText tabular>{item.dialCode}</AppText>
        {isChosen ? <Icon name="checkmark" color="accent" /> : null}
      </Touchable>
    );
  }

  // A typed '0801 234 5678' reaches the parent as '08012345678'. The globe and the bare plus stand
  // in for an empty flag or dial code. List keys join country and dial code, because a country is
  // listed once for each of its codes. With taps persisting as "handled", a row can be picked at
  // the first tap while the keyboard is up, instead of that tap just closing it.
  return (
    <View>
      <TextField
        label={label}
        keyboardType="phone-pad"
        placeholder="8012345678"
        maxLength={15}
        value={number}
        onChangeText={(text) => on.onChangeNumber(text.replace(/\D/g, ''))}
        error={errorMessage}
        hint={hint}
        leading={
          <>
            <Touchable label={`Country code ${dialCode}`} onPress={() => setOpen(true)} style={styles.chip}>
              <AppText size={15}>{`${flag || '🌐'} ${dialCode || '+'}`}</AppText>
              <Icon name="chevron-down" size={14} color="mutedText" />
            </Touchable>
            <Divider vertical style={styles.divider} />
          </>
        }
      />
      <SheetScaffold
        visible={isOpen}
        label="Country code"
        onRequestClose={() => setOpen(false)}
        header={
          <>
            <Row>
              <SearchField
                autoFocus
                placeholder="Search country or code"
                value={search}
                onChangeText={setSearch}
                containerStyle={styles.fill}
              />
              <Button label="Done" variant="text" size="medium" onPress={() => setOpen(false)} />
            </Row>
            <FlatList
              data={searchCountries(search)}
              keyExtractor={({ code, dialCode: digits }) => code + digits}
              renderItem={renderCountry}
              initialNumToRender={20}
              keyboardShouldPersistTaps="handled"
              ListEmptyComponent={
                <AppText muted center style={styles.empty}>
                  No match
                </AppText>
              }
              style={[styles.list, { height: listHeight }]}
            />
          </>
        }
      />
    </View>
  );
}

/**
 * The list would otherwise grow to fill its parent; `flexGrow: 0` keeps it at the computed height.
 */
const styles = StyleSheet.create({
  fill: { flex: 1 },
  chip: { flexDirection: 'row', alignItems: 'center', gap: space.xs, minHeight: MIN_TOUCH },
  divider: { marginVertical: space.md },
  list: { flexGrow: 0, marginTop: space.sm },
  country: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.md,
    minHeight: 48,
    paddingHorizontal: space.md,
    borderRadius: radius.control,
  },
  empty: { padding: space.xl },
});
