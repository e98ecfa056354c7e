/*
 * Draws a group of choices of which one is selected, either as segments in a row or as a list.
 * Both keep no state: the caller passes the current value, and a press only reports the new one
 * through `onChange`. The selection moves once the caller renders again with that value.
 */
import { Fragment } from 'react';
import { StyleSheet, View } from 'react-native';

import { AppText } from '@/kit/controls/AppText';
import { Card, Divider } from '@/kit/controls/Card';
import { Icon, type IconName } from '@/kit/controls/Icon';
import { ListRow } from '@/kit/controls/ListRow';
import { Touchable } from '@/kit/controls/Touchable';
import { MIN_TOUCH, radius, space } from '@/kit/theme/tokens';
import { useAppTheme } from '@/kit/theme/useAppTheme';

/**
 * The label is also the React key, so it must be unique within a group. `accessibilityLabel`
 * replaces it only when read out. `Segments` draws the icon and leaves out the subtitle,
 * `ChoiceRows` the other way round.
 */
type Choice<Value> = {
  readonly value: Value;
  readonly label: string;
  readonly accessibilityLabel?: string;
  readonly icon?: IconName;
  readonly subtitle?: string;
};

type Props<Value> = {
  /** What the group is called when it is read out. */
  readonly label: string;
  readonly choices: readonly Choice<Value>[];
  /**
   * `NoInfer` lets the choices alone decide the type. With the choices 'light' and 'dark', a value
   * of 'blue' is a type error instead of widening the type.
   */
  readonly value: NoInfer<Value>;
  /**
   * Returns `unknown` so that a caller can pass on the result of a dispatch. It is also called
   * when the chosen entry is pressed again.
   */
  readonly onChange: (value: NoInfer<Value>) => unknown;
};

/** A few short choices side by side. */
export function Segments<Value>({ label, choices, value, onChange }: Props<Value>) {
  const { colors } = useAppTheme();
  return (
    <Card padding={space.xs}>
      <View role="radiogroup" aria-label={label} style={styles.segments}>
        {choices.map((choice) => {
          // Compares by identity, so null matches a choice of null, but an equal copy of an object
          // would not match. Without a match nothing is selected.
          const isChosen = choice.value === value;
          const ink = isChosen ? 'onPrimary' : 'onBackground';
          return (
            <Touchable
              key={choice.label}
              role="radio"
              label={choice.accessibilityLabel ?? choice.label}
              selected={isChosen}
              onPress={() => onChange(choice.value)}
              style={[styles.segment, isChosen && { backgroundColor: colors.primary }]}
            >
              {choice.icon ? <Icon name={choice.icon} size={18} color={ink} /> : null}
              <AppText variant="caption" weight="medium" color={ink} numberOfLines={1} adjustsFontSizeToFit>
                {choice.label}
              </AppText>
            </Touchable>
          );
        })}
      </View>
    </Card>
  );
}

/** Choices under each other, the chosen one with a tick. */
export function ChoiceRows<Value>({ label, choices, value, onChange }: Props<Value>) {
  return (
    <Card padding={0}>
      <View role="radiogroup" aria-label={label}>
        {choices.map((choice, index) => {
          const isChosen = choice.value === value;
          const mark = isChosen ? 'checkmark-circle' : 'ellipse-outline';
          return (
            <Fragment key={choice.label}>
              {index > 0 ? <Divider /> : null}
              <ListRow
                role="radio"
                label={choice.accessibilityLabel ?? choice.label}
                title={choice.label}
                subtitle={choice.subtitle}
                selected={isChosen}
                onPress={() => onChange(choice.value)}
                trailing={<Icon name={mark} size={22} color={isChosen ? 'accent' : 'mutedText'} />}
              />
            </Fragment>
          );
        })}
      </View>
    </Card>
  );
}

/**
 * The minimum height keeps a segment large enough to touch when it has only a short text and no
 * icon.
 */
const styles = StyleSheet.create({
  segments: { flexDirection: 'row' },
  segment: {
    // A longer label gets a wider segment.
    flexGrow: 1,
    flexShrink: 1,
    paddingHorizontal: space.xs,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 2,
    minHeight: MIN_TOUCH,
    paddingVertical: space.sm,
    borderRadius: radius.control,
  },
});
