import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { Pressable, ScrollView, StyleSheet, TextInput, View } from 'react-native';

import { DIAL_COUNTRIES, type DialCountry } from '@/account/dialCountries';
import { detectCountry } from '@/core/auth/detectCountry';
import { AppText } from '@/kit/controls/AppText';
import { Touchable } from '@/kit/controls/Touchable';
import { useFetchOnMount } from '@/kit/data/useFetchOnMount';
import { appFonts } from '@/kit/theme/appFonts';
import { useAppTheme } from '@/kit/theme/useAppTheme';
import { useScrollIntoView } from '@/session/forms/useScrollIntoView';

import { dialSuggestions } from './dialSuggestions';

type Props = { readonly onChoose: (country: DialCountry) => void };

const DEFAULT: DialCountry = { code: 'NG', dialCode: '+234', flag: '🇳🇬', name: 'Nigeria' };
const ROW_HEIGHT = 44;
/** Rows drawn at first, and added whenever the player has scrolled near their end. */
const ROWS_AT_ONCE = 30;

/** A field that picks the country's dialling code: typing narrows its list. */
export function CountryPhoneCodesUI({ onChoose }: Props) {
  const { colors } = useAppTheme();
  const [chosen, setChosen] = useState(DEFAULT);
  /** What the player has typed over the chosen code, if anything. */
  const [typed, setTyped] = useState<string | null>(null);
  const [isOpen, setOpen] = useState(false);
  const [rows, setRows] = useState(ROWS_AT_ONCE);
  const wasPicked = useRef(false);
  const suggestions = isOpen ? dialSuggestions(typed ?? '') : [];

  // The field stands at the foot of the screen, where its list would open out of sight.
  const field = useRef<View>(null);
  const scrollIntoView = useScrollIntoView();
  const reveal = useEffectEvent(() => scrollIntoView(field.current));
  useEffect(() => {
    if (isOpen) reveal();
  }, [isOpen]);

  const choose = (country: DialCountry) => {
    setChosen(country);
    onChoose(country);
  };

  useFetchOnMount(async (signal) => {
    choose(DEFAULT);
    const isGhana = (await detectCountry()) === 'GH';
    const ghana = DIAL_COUNTRIES.find(({ code }) => code === 'GH');
    if (isGhana && ghana && !signal.aborted && !wasPicked.current) choose(ghana);
  });

  const pick = (country: DialCountry) => {
    wasPicked.current = true;
    choose(country);
    close();
  };

  const open = () => {
    setTyped(null);
    setRows(ROWS_AT_ONCE);
    setOpen(true);
  };

  const close = () => {
    setTyped(null);
    setOpen(false);
  };

  return (
    <View ref={field} collapsable={false}>
      {/* On a phone the input receives the press; in a browser this wrapper does. */}
      <Pressable
        accessible={false}
        tabIndex={-1}
        onPress={open}
        style={[
          styles.box,
          isOpen ? { borderWidth: 2, borderColor: colors.accent } : { borderColor: colors.fieldBorder },
        ]}
      >
        <TextInput
          accessibilityLabel="Dialling code"
          value={typed ?? labelOf(chosen)}
          onPress={open}
          onChangeText={(text) => {
            setTyped(text);
            setRows(ROWS_AT_ONCE);
            setOpen(true);
          }}
          placeholder="Start typing"
          placeholderTextColor={colors.mutedText}
          autoCorrect={false}
          autoComplete="off"
          selectTextOnFocus
          // At a larger font scale the dialling code would not fit beside the number.
          maxFontSizeMultiplier={1.15}
          style={[styles.input, { color: colors.onBackground }]}
        />
        <Touchable label="Dialling codes" aria-expanded={isOpen} onPress={isOpen ? close : open} style={styles.chevron}>
          <MaterialCommunityIcons
            aria-hidden
            name={isOpen ? 'chevron-up' : 'chevron-down'}
            size={22}
            color={colors.mutedText}
          />
        </Touchable>
      </Pressable>
      {isOpen ? (
        <ScrollView
          accessibilityRole="list"
          nestedScrollEnabled
          keyboardShouldPersistTaps="handled"
          scrollEventThrottle={50}
          onScroll={({ nativeEvent: { contentOffset } }) => {
            if (contentOffset.y > (rows - ROWS_AT_ONCE / 2) * ROW_HEIGHT) setRows(rows + ROWS_AT_ONCE);
          }}
          style={[styles.list, { backgroundColor: colors.sheetSurface, borderColor: colors.cardBorder }]}
        >
          {suggestions.slice(0, rows).map((country) => (
            <Touchable
              key={country.dialCode + country.code}
              label={`${country.name} ${country.dialCode}`}
              onPress={() => pick(country)}
              style={styles.row}
            >
              <AppText size={16}>{labelOf(country)}</AppText>
            </Touchable>
          ))}
          {suggestions.length === 0 ? (
            <AppText size={16} muted style={styles.none}>
              No results found
            </AppText>
          ) : null}
        </ScrollView>
      ) : null}
    </View>
  );
}

function labelOf({ flag, dialCode }: DialCountry): string {
  return `${flag} ${dialCode}`;
}

const styles = StyleSheet.create({
  // Matches the height and the offset of the outlined fields beside it.
  box: { height: 50, marginTop: 6, flexDirection: 'row', alignItems: 'center', borderWidth: 1, borderRadius: 14 },
  input: {
    flex: 1,
    minWidth: 0,
    height: '100%',
    paddingLeft: 12,
    fontFamily: appFonts.lexend.regular,
    fontSize: 16,
    // No browser focus ring: the surrounding box shows the focus.
    outlineStyle: 'solid',
    outlineWidth: 0,
  },
  chevron: { height: '100%', justifyContent: 'center', paddingHorizontal: 6 },
  // It takes its own room: Android gives no drag to a list that hangs out of a view around it.
  list: { marginTop: 4, maxHeight: 5.5 * ROW_HEIGHT, borderWidth: 1, borderRadius: 14 },
  row: { height: ROW_HEIGHT, justifyContent: 'center', paddingHorizontal: 12 },
  none: { padding: 12 },
});
