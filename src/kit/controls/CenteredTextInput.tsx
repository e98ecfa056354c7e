import { useState, type Ref } from 'react';
import {
  StyleSheet,
  Text,
  type TextInput,
  View,
  type StyleProp,
  type TextInputProps,
  type TextStyle,
  type ViewStyle,
} from 'react-native';

import { isString } from '@/core/text/textUtils';

import { FocusInput } from './FocusInput';

type Props = TextInputProps & {
  readonly containerStyle?: StyleProp<ViewStyle>;
  readonly ref?: Ref<TextInput>;
};

/** The style keys that position the field. They go to the wrapper, and all others to the input. */
const HOLDER_KEYS = keys(
  'flex flexGrow flexShrink flexBasis alignSelf',
  'margin marginTop marginBottom marginLeft marginRight marginHorizontal marginVertical marginStart marginEnd',
  'width minWidth maxWidth position top bottom left right zIndex',
);

/** The style keys that are copied to the placeholder overlay, so that it lines up with the input's text. */
const EDGE_KEYS = keys(
  'padding paddingHorizontal paddingLeft paddingRight paddingStart paddingEnd',
  'borderWidth borderLeftWidth borderRightWidth borderStartWidth borderEndWidth',
);

/** A text input whose text, caret and placeholder stay centred, also with wide letter spacing. */
export function CenteredTextInput({
  placeholder,
  placeholderTextColor,
  style,
  containerStyle,
  value,
  defaultValue,
  onChangeText,
  accessibilityHint,
  ref,
  ...input
}: Props) {
  const [ownText, setOwnText] = useState(defaultValue ?? '');
  const text = value ?? ownText;
  const given: TextStyle = StyleSheet.flatten(style) ?? {};
  const inputStyle = pick(given, (key) => !HOLDER_KEYS.has(key));
  const { color, fontFamily, fontSize, fontWeight, letterSpacing } = given;
  const hintColor = placeholderTextColor ? { color: placeholderTextColor } : { color, opacity: 0.45 };

  return (
    <View style={[pick(given, (key) => HOLDER_KEYS.has(key)), containerStyle]}>
      <FocusInput
        {...input}
        ref={ref}
        value={text}
        accessibilityHint={
          accessibilityHint ?? (isString(placeholder) && /[A-Za-z0-9]/.test(placeholder) ? placeholder : undefined)
        }
        onChangeText={(next) => {
          if (value === undefined) setOwnText(next);
          onChangeText?.(next);
        }}
        // Letter spacing would push the caret of an empty input off centre.
        style={[inputStyle, styles.input, text === '' && letterSpacing !== undefined && styles.unspaced]}
      />
      {text === '' && placeholder ? (
        <View
          pointerEvents="none"
          aria-hidden
          importantForAccessibility="no-hide-descendants"
          style={[StyleSheet.absoluteFill, pick(given, (key) => EDGE_KEYS.has(key)), styles.overlay]}
        >
          <Text style={[{ fontFamily, fontSize, fontWeight, letterSpacing }, hintColor, styles.input]}>
            {placeholder}
          </Text>
        </View>
      ) : null}
    </View>
  );
}

function keys(...lines: string[]): ReadonlySet<string> {
  return new Set(lines.flatMap((line) => line.split(' ')));
}

/** The entries of a style whose keys pass `wanted`. */
function pick(style: TextStyle, wanted: (key: string) => boolean): ViewStyle & TextStyle {
  return Object.fromEntries(Object.entries(style).filter(([key]) => wanted(key)));
}

const styles = StyleSheet.create({
  input: { textAlign: 'center' },
  unspaced: { letterSpacing: 0 },
  overlay: { justifyContent: 'center', borderColor: 'transparent' },
});
