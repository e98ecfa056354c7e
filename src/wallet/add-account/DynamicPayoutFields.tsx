/*
 * Turns the field descriptions of a corridor into inputs. Each render drops the fields whose
 * condition is not met, and FieldInput then picks a text field, a button that opens a picker or
 * the read-only holder name. Nothing is stored here: values and errors come in by field key, typed
 * text goes out through onChange, and the pickers belong to the parent.
 */
import type { ReactNode } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';

import { AppText } from '@/kit/controls/AppText';
import { Card } from '@/kit/controls/Card';
import { Icon } from '@/kit/controls/Icon';
import { TextField } from '@/kit/controls/TextField';
import { FormError } from '@/kit/messages/FormError';
import { radius, space } from '@/kit/theme/tokens';
import { useAppTheme } from '@/kit/theme/useAppTheme';
import type { PayoutBank, PayoutCorridor, PayoutCorridorField } from '@/wallet/payoutTypes';

import { cleanTyped, fieldIsVisible, type FieldTexts, keyboardFor, labelFor } from './corridorFields';

/**
 * HolderName reads these in order: loading first, then the name, then the error. With none of them
 * set it shows the placeholder.
 */
type Lookup = {
  readonly resolveLoading: boolean;
  readonly resolvedName: string | null;
  readonly resolveError: string | null;
};

type Props = Lookup & {
  readonly corridor: PayoutCorridor;
  readonly values: FieldTexts;
  readonly fieldErrors: FieldTexts;
  readonly onChange: (key: string, text: string) => void;
  readonly banks: readonly PayoutBank[];
  readonly banksLoading: boolean;
  readonly onPickBank: () => void;
  readonly onPickCountry: (key: string) => void;
  readonly onPickOption: (field: PayoutCorridorField) => void;
};

/** The inputs that the service lists for a corridor, in its order. */
export function DynamicPayoutFields(form: Props) {
  // Visibility depends on the current values: a field that requires bank_code to equal "OLD"
  // appears as soon as that value is entered. Hiding a field does not clear its value here. The
  // holder field skips the help text below because its box already uses it as the placeholder.
  return form.corridor.fields
    .filter((field) => fieldIsVisible(field, form.values))
    .map((field) => (
      <View key={field.key} style={styles.field}>
        <AppText variant="label">{field.required ? `${field.label} *` : field.label}</AppText>
        <FieldInput field={field} form={form} />
        {field.help_text && field.autofill !== 'resolve_account' ? (
          <AppText variant="caption" muted>
            {field.help_text}
          </AppText>
        ) : null}
        <FormError text={form.fieldErrors[field.key]} />
      </View>
    ));
}

function FieldInput({ field, form }: { readonly field: PayoutCorridorField; readonly form: Props }) {
  const value = form.values[field.key] ?? '';
  // Comes before the switch so that the autofill setting wins over the type; a holder field of
  // type "text" would otherwise become an editable input.
  if (field.autofill === 'resolve_account') return <HolderName lookup={form} placeholder={field.help_text} />;
  switch (field.type) {
    // The parent's bank picker writes to the key bank_code, so this field needs that key for the
    // choice to show. While the list loads, a code cannot be turned into a name, so the button is
    // disabled and says so.
    case 'bank_select': {
      const name = form.banksLoading ? 'Loading banks…' : form.banks.find(({ code }) => code === value)?.name;
      return <PickButton field={field} chosen={name} disabled={form.banksLoading} onPress={form.onPickBank} />;
    }
    // With no options to search, labelFor uses its country table: "NG" shows as Nigeria, and a
    // code outside the table shows as it is.
    case 'country_select':
      return (
        <PickButton field={field} chosen={labelFor(field, [], value)} onPress={() => form.onPickCountry(field.key)} />
      );
    // The whole field is handed over because the picker needs its options as well as its key.
    case 'select':
    case 'mobile_money_provider_select':
      return (
        <PickButton
          field={field}
          chosen={labelFor(field, field.options, value)}
          onPress={() => form.onPickOption(field)}
        />
      );
    default: {
      // The length limit is applied in cleanTyped and not given to the input, which would cut a
      // paste before its spaces are removed: with a limit of 10, "0123 456 789" would shrink to
      // "0123 456 7" and keep eight digits.
      const keyboard = keyboardFor(field);
      return (
        <TextField
          accessibilityLabel={field.label}
          placeholder={`Enter ${field.label.toLowerCase()}`}
          keyboardType={keyboard.keyboardType}
          inputMode={keyboard.inputMode}
          autoCorrect={false}
          autoCapitalize={keyboard.keyboardType === 'default' ? 'sentences' : 'none'}
          value={value}
          error={Boolean(form.fieldErrors[field.key])}
          onChangeText={(text) => form.onChange(field.key, cleanTyped(text, keyboard))}
        />
      );
    }
  }
}

type PickProps = {
  readonly field: PayoutCorridorField;
  readonly chosen: string | undefined;
  readonly disabled?: boolean;
  readonly onPress: () => void;
};

function PickButton({ field, chosen, ...touch }: PickProps) {
  // An empty label counts as no choice and gives the prompt. The accessibility label adds the
  // field's name to a choice, since the visible text shows the choice alone.
  const text = chosen || `Choose ${field.label.toLowerCase()}`;
  return (
    <Card {...touch} label={chosen ? `${field.label}: ${chosen}` : text} padding={space.md} style={styles.box}>
      <AppText size={15} muted={!chosen} numberOfLines={1} style={styles.text}>
        {text}
      </AppText>
      <Icon name="chevron-down" size={18} color="mutedText" />
    </Card>
  );
}

function HolderName({ lookup, placeholder }: { readonly lookup: Lookup; readonly placeholder?: string | null }) {
  const { colors } = useAppTheme();
  const { resolveLoading, resolvedName, resolveError } = lookup;
  // Checked first so that a name or error from an earlier lookup does not show while a new one
  // runs.
  if (resolveLoading) {
    return <HolderBox mark={<ActivityIndicator color={colors.accent} aria-hidden />} text="Looking up account…" />;
  }
  if (resolvedName) {
    return (
      <HolderBox mark={<Icon name="checkmark-circle" color="successText" />} text={resolvedName} color="onBackground" />
    );
  }
  if (resolveError) {
    return <HolderBox mark={<Icon name="alert-circle" color="errorText" />} text={resolveError} color="errorText" />;
  }
  return <HolderBox text={placeholder || 'Fills automatically once resolved'} />;
}

type BoxProps = { readonly mark?: ReactNode; readonly text: string; readonly color?: 'onBackground' | 'errorText' };

/**
 * The live region lets a screen reader announce the result of a lookup, which changes without the
 * player touching this box.
 */
function HolderBox({ mark, text, color }: BoxProps) {
  return (
    <Card padding={space.md} style={styles.box}>
      {mark}
      <AppText color={color ?? 'mutedText'} aria-live="polite" style={styles.text}>
        {text}
      </AppText>
    </Card>
  );
}

const styles = StyleSheet.create({
  field: { gap: 6 },
  box: { flexDirection: 'row', alignItems: 'center', minHeight: 48, borderRadius: radius.control },
  text: { flex: 1 },
});
