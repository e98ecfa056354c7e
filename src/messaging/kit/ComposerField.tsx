/*
 * Wraps a multiline TextInput whose height follows its content on every platform. An invisible
 * copy of the text is laid out behind it, the copy's measured height goes into state, and that
 * height, kept between a minimum and a maximum, is set on the real field. The value itself belongs
 * to the caller, which gets each change through `onChange`.
 */
import { type Ref, useState } from 'react';
import { StyleSheet, TextInput, type TextInputProps, View } from 'react-native';

import { AppText } from '@/kit/controls/AppText';
import { appFonts } from '@/kit/theme/appFonts';
import { MIN_TOUCH } from '@/kit/theme/tokens';
import { useAppTheme } from '@/kit/theme/useAppTheme';
import { MAX_MESSAGE_LENGTH } from '@/messaging/chatTypes';

type Props = Pick<TextInputProps, 'selection' | 'onSelectionChange' | 'onFocus' | 'onBlur'> & {
  readonly value: string;
  readonly placeholder: string;
  /**
   * Gets text already cut to MAX_MESSAGE_LENGTH, even if a change gets past the field's own
   * `maxLength`.
   */
  readonly onChange: (text: string) => void;
  readonly ref: Ref<TextInput>;
};

/**
 * At the normal font scale five lines take 5 × 21 + 2 × 11 = 127, just under the maximum of 128. A
 * sixth would need 148, so the field stops at 128 and scrolls.
 */
const FIELD = { fontSize: 15, lineHeight: 21, padding: 11, maxHeight: 128 } as const;

/** The message field, which grows with its text to five lines and then scrolls. */
export function ComposerField({ onChange, placeholder, ...input }: Props) {
  const { colors } = useAppTheme();
  // Zero until the copy has been laid out, so the first render uses the minimum height.
  const [textHeight, setTextHeight] = useState(0);
  // The 2 makes up for the box's top and bottom borders of 1 each, so an empty field's box comes
  // to MIN_TOUCH in all.
  const height = Math.min(FIELD.maxHeight, Math.max(MIN_TOUCH - 2, textHeight));
  // The zero-width space after the copied text gives an empty value, or one that ends in a line
  // break, a last line to be measured.
  return (
    <View style={[styles.box, { backgroundColor: colors.cardSurface, borderColor: colors.cardBorder }]}>
      {/* A browser's field neither grows nor shrinks by itself, so an unseen copy of the text is measured. */}
      <View aria-hidden style={styles.copy}>
        <AppText style={styles.text} onLayout={({ nativeEvent }) => setTextHeight(nativeEvent.layout.height)}>
          {`${input.value}\u200b`}
        </AppText>
      </View>
      {/* The field's own placeholder would wrap on a narrow phone. */}
      {input.value ? null : (
        <View aria-hidden style={styles.placeholder}>
          <AppText variant="label" weight="regular" muted numberOfLines={1}>
            {placeholder}
          </AppText>
        </View>
      )}
      <TextInput
        {...input}
        onChangeText={(text) => onChange(text.slice(0, MAX_MESSAGE_LENGTH))}
        aria-label="Message"
        multiline
        maxLength={MAX_MESSAGE_LENGTH}
        maxFontSizeMultiplier={1.4}
        placeholder={placeholder}
        placeholderTextColor="transparent"
        cursorColor={colors.accent}
        style={[styles.text, styles.input, { height, color: colors.onBackground }]}
      />
    </View>
  );
}

/**
 * The copy and the field share `text`, because they must wrap at the same places. A font or
 * padding change made to just one of them would give the wrong height.
 */
const styles = StyleSheet.create({
  box: { flex: 1, borderRadius: MIN_TOUCH / 2, borderWidth: 1, overflow: 'hidden' },
  copy: { position: 'absolute', top: 0, left: 0, right: 0, opacity: 0, pointerEvents: 'none' },
  placeholder: { position: 'absolute', inset: 0, left: 14, justifyContent: 'center', pointerEvents: 'none' },
  text: {
    paddingHorizontal: 14,
    paddingVertical: FIELD.padding,
    fontFamily: appFonts.lexend.regular,
    fontSize: FIELD.fontSize,
    lineHeight: FIELD.lineHeight,
  },
  input: { textAlignVertical: 'top', outlineWidth: 0, outlineStyle: 'solid' },
});
